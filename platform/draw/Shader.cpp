/*
 * Reads shader files, splits them into passes and sets up the graphics card for each drawing. The
 * constructor links every pass with its shadow code; Choose links a version without it when a
 * scene first needs one. Use then takes values from a row of lists, of which the first that has a
 * name wins and the last has to be the global one. Values in the Globals block go through one
 * buffer that all programs share, the others are set one by one. Shaders, block and white texture
 * are kept until ForgetAll.
 */
#include "platform/draw/Shader.h"

#include "platform/base/ContentFile.h"
#include "platform/base/Files.h"
#include "platform/draw/Texture.h"

#include <GLES3/gl3.h>
#include <cstring>
#include <glm/gtc/type_ptr.hpp>
#include <sstream>

namespace {

using Value = ShaderValues::Value;
using ValueList = std::span<const ShaderValues* const>;

const Value* FindValue(ValueList inValues, std::string_view inName) {
    for (const ShaderValues* values : inValues)
        if (const Value* value = values->Find(inName)) return value;
    return nullptr;
}

// The first list with the name decides: if its value is null or no texture, the later lists aren't
// asked.
const Texture* FindTexture(ValueList inValues, std::string_view inName) {
    const Value* value = FindValue(inValues, inName);
    const auto* texture = value ? std::get_if<std::shared_ptr<Texture>>(value) : nullptr;
    return texture ? texture->get() : nullptr;
}

std::string ReadText(const std::string& inName) {
    auto content = Files::Read(ContentFile::Folder() + "/shaders/" + inName + ".glsl");
    if (!content) throw std::runtime_error("No shader: " + inName);
    return std::string(AsText(*content));
}

// The global values on the graphics card, where all programs read them.
class GlobalBlock {
public:
    ~GlobalBlock() { glDeleteBuffers(1, &mBuffer); }

    // Binds the program's block to point 0, where the shared buffer is. The first program with
    // such a block also supplies the offsets and the size; for later ones the binding is enough. A
    // program that doesn't use the block is left alone.
    void Connect(uint32_t inProgram) {
        uint32_t index = glGetUniformBlockIndex(inProgram, "Globals");
        if (index == GL_INVALID_INDEX) return;
        glUniformBlockBinding(inProgram, index, 0);
        // Its layout is the same in every program.
        if (mBuffer) return;
        GLint size = 0, count = 0;
        glGetActiveUniformBlockiv(inProgram, index, GL_UNIFORM_BLOCK_DATA_SIZE, &size);
        glGetActiveUniformBlockiv(inProgram, index, GL_UNIFORM_BLOCK_ACTIVE_UNIFORMS, &count);
        std::vector<GLint> members(static_cast<size_t>(count));
        glGetActiveUniformBlockiv(inProgram, index, GL_UNIFORM_BLOCK_ACTIVE_UNIFORM_INDICES, members.data());
        for (GLint member : members) {
            auto number = static_cast<uint32_t>(member);
            char name[128];
            GLint elements, offset;
            uint32_t kind;
            glGetActiveUniform(inProgram, number, sizeof name, nullptr, &elements, &kind, name);
            glGetActiveUniformsiv(inProgram, 1, &number, GL_UNIFORM_OFFSET, &offset);
            mOffsets.emplace(name, static_cast<size_t>(offset));
        }
        mBytes.resize(static_cast<size_t>(size));
        glGenBuffers(1, &mBuffer);
        glBindBufferBase(GL_UNIFORM_BUFFER, 0, mBuffer);
        glBufferData(GL_UNIFORM_BUFFER, size, mBytes.data(), GL_DYNAMIC_DRAW);
    }

    // The last of the values are the global ones. They are written again only when they have changed, or when
    // a material or renderer has a value of its own for one of their names.
    void Write(ValueList inValues) {
        // Suppose a renderer has its own value for a global name. Its drawing writes the block,
        // and the next one without such a value writes it again, because mHoldsOwn is still set.
        // The one after that returns early, unless the global values have changed. The lists must
        // not be empty, since the last is taken as the global one.
        bool hasOwn = false;
        for (const ShaderValues* values : inValues.first(inValues.size() - 1))
            for (auto& [name, value] : *values)
                hasOwn |= mOffsets.contains(name);
        if (!hasOwn && !mHoldsOwn && mChanges == inValues.back()->Changes()) return;
        mHoldsOwn = hasOwn;
        mChanges = inValues.back()->Changes();

        // Names without a value then read as zero, not as what the drawing before left there.
        std::fill(mBytes.begin(), mBytes.end(), std::byte(0));
        for (auto& [name, offset] : mOffsets) {
            const Value* value = FindValue(inValues, name);
            if (!value) continue;
            std::visit(
                [&, place = &mBytes[offset]](auto& inPlain) {
                    // Numbers, vectors and matrices are copied as they are; lists and textures
                    // hold pointers, so their bytes would mean nothing to a shader.
                    if constexpr (std::is_trivially_copyable_v<std::decay_t<decltype(inPlain)>>)
                        std::memcpy(place, &inPlain, sizeof inPlain);
                },
                *value);
        }
        glBindBuffer(GL_UNIFORM_BUFFER, mBuffer);
        glBufferSubData(GL_UNIFORM_BUFFER, 0, static_cast<GLsizeiptr>(mBytes.size()), mBytes.data());
    }

private:
    std::map<std::string, size_t> mOffsets;
    std::vector<std::byte> mBytes;
    // What Changes() of the global list gave at the last write.
    uint64_t mChanges = 0;
    // Whether the buffer now differs from the global values because of a material or renderer.
    bool mHoldsOwn = false;
    uint32_t mBuffer = 0;
};

std::map<std::string, std::shared_ptr<Shader>> shaders;
std::unique_ptr<GlobalBlock> globals;
std::unique_ptr<Texture> white;

// Sets one uniform of the program in use. Kinds in the order of ShaderValues::Value.
void SetUniform(int inPlace, uint32_t inKind, const std::string& inName, const Value& inValue) {
    constexpr uint32_t kinds[] = {GL_FLOAT, GL_FLOAT_VEC4, GL_FLOAT_MAT4, GL_FLOAT_VEC4, GL_SAMPLER_2D};
    // A single vector and a list share GL_FLOAT_VEC4, because OpenGL reports an array by the kind
    // of its elements. An empty list passes this check but sets nothing.
    if (kinds[inValue.index()] != inKind)
        throw std::logic_error("A value of the wrong kind for a shader: " + inName);
    if (auto* number = std::get_if<float>(&inValue))
        glUniform1f(inPlace, *number);
    else if (auto* vector = std::get_if<glm::vec4>(&inValue))
        glUniform4fv(inPlace, 1, glm::value_ptr(*vector));
    else if (auto* matrix = std::get_if<glm::mat4>(&inValue))
        glUniformMatrix4fv(inPlace, 1, GL_FALSE, glm::value_ptr(*matrix));
    else if (auto* list = std::get_if<std::vector<glm::vec4>>(&inValue); list && !list->empty())
        glUniform4fv(inPlace, static_cast<GLsizei>(list->size()), glm::value_ptr(list->front()));
}

// Other kinds, such as int or vec3, get the float, which SetUniform then refuses. Outside the
// block, a shader can therefore only use float, vec4, mat4 and the two samplers of IsSampler.
Value Zero(uint32_t inKind) {
    if (inKind == GL_FLOAT_MAT4) return glm::mat4(0);
    if (inKind == GL_FLOAT_VEC4) return glm::vec4(0);
    return 0.0f;
}

bool IsSampler(uint32_t inKind) { return inKind == GL_SAMPLER_2D || inKind == GL_SAMPLER_CUBE; }

void Switch(uint32_t inState, bool inIsOn) { inIsOn ? glEnable(inState) : glDisable(inState); }

}

std::shared_ptr<Shader> Shader::Get(const std::string& inName) {
    // If reading or compiling throws, an empty entry stays behind, and the next call tries again.
    auto& shader = shaders[inName];
    if (!shader) shader = std::make_shared<Shader>(ReadText(inName));
    return shader;
}

void Shader::ForgetAll() {
    // Whoever still holds a shader keeps it alive, but Get makes a new one from now on. The block
    // comes back with the next Link, the white texture with the next Use.
    shaders.clear();
    globals.reset();
    white.reset();
}

Shader::Shader(std::string_view inText) {
    constexpr std::pair<std::string_view, bool Pass::*> passWords[] = {
        {"blend", &Pass::blends},         {"add", &Pass::adds},    {"twosided", &Pass::isTwoSided},
        {"overall", &Pass::ignoresDepth}, {"once", &Pass::isOnce},
    };
    std::istringstream lines{std::string(inText)};
    std::string common, line;
    std::string* section = &common;
    // Lines go to the current section. Those before the first #vertex or #fragment of a pass go to
    // the common part, which every pass gets, even one that stands earlier in the file.
    while (std::getline(lines, line)) {
        std::istringstream words(line);
        std::string word;
        words >> word;
        if (word == "#pass") {
            Pass& pass = mPasses.emplace_back();
            while (words >> word) {
                auto found = std::find_if(std::begin(passWords), std::end(passWords),
                                          [&](auto& each) { return each.first == word; });
                if (found == std::end(passWords))
                    throw std::runtime_error("Unknown in a shader's pass: " + word);
                pass.*found->second = true;
            }
            // Adding a pass can move the earlier ones in memory, so a pointer to a section of
            // theirs must not be used any more.
            section = &common;
        } else if (word == "#vertex" || word == "#fragment") {
            if (mPasses.empty()) throw std::runtime_error("A shader without a pass");
            section = word == "#vertex" ? &mPasses.back().vertex : &mPasses.back().fragment;
        } else {
            section->append(line).append("\n");
        }
    }
    if (mPasses.empty()) throw std::runtime_error("A shader without a pass");

    // Linking waits until all lines are read, because the common part can grow until the last one.
    mHead = ReadText("Head") + common;
    for (Pass& pass : mPasses)
        pass.whole = Link(pass, "#define SHADOWS\n" + mHead);
}

Shader::Version Shader::Link(const Pass& inPass, const std::string& inHead) {
    Version version{std::make_unique<Program>(inHead, inPass.vertex, inPass.fragment), {}};
    // glUniform1i below acts on the program in use.
    version.program->Use();
    uint32_t program = version.program->Handle();
    if (!globals) globals = std::make_unique<GlobalBlock>();
    globals->Connect(program);

    GLint count = 0, units = 0;
    glGetProgramiv(program, GL_ACTIVE_UNIFORMS, &count);
    for (GLint i = 0; i < count; i++) {
        char name[128];
        GLint elements;
        Uniform uniform;
        glGetActiveUniform(program, static_cast<uint32_t>(i), sizeof name, nullptr, &elements, &uniform.kind,
                           name);
        uniform.place = version.program->Place(name);
        if (uniform.place < 0) continue; // in the block
        // OpenGL names an array after its first element: "points[0]" becomes "points", the name
        // under which the values are looked up.
        uniform.name = std::string_view(name).substr(0, std::string_view(name).find('['));
        if (IsSampler(uniform.kind)) {
            // Samplers are numbered from 0 and keep their unit for good, so Use only has to bind
            // textures to it.
            uniform.textureUnit = units++;
            glUniform1i(uniform.place, uniform.textureUnit);
        }
        version.uniforms.push_back(std::move(uniform));
    }
    return version;
}

// The whole version serves if there is a shadow texture, or if the pass doesn't read one anyway.
// Otherwise the version without SHADOWS is linked once and kept.
const Shader::Version& Shader::Choose(const Pass& inPass, ValueList inValues) const {
    constexpr std::string_view shadows = "_SunShadow";
    if (FindTexture(inValues, shadows) ||
        std::ranges::find(inPass.whole.uniforms, shadows, &Uniform::name) == inPass.whole.uniforms.end())
        return inPass.whole;
    if (!inPass.shadowless.program) inPass.shadowless = Link(inPass, mHead);
    return inPass.shadowless;
}

void Shader::Use(size_t inPass, ValueList inValues) const {
    const Pass& pass = mPasses.at(inPass);
    const Version& version = Choose(pass, inValues);
    version.program->Use();
    globals->Write(inValues);
    for (const Uniform& uniform : version.uniforms) {
        if (!IsSampler(uniform.kind)) {
            const Value* value = FindValue(inValues, uniform.name);
            // A program remembers its uniforms between drawings. Setting zero keeps the value of
            // another material from showing up here.
            SetUniform(uniform.place, uniform.kind, uniform.name, value ? *value : Zero(uniform.kind));
            continue;
        }
        const Texture* texture = FindTexture(inValues, uniform.name);
        if (!white) white = std::make_unique<Texture>(Picture{1, 1, {0xFFFFFFFF}});
        bool isCube = uniform.kind == GL_SAMPLER_CUBE;
        uint32_t none = isCube ? 0 : white->Handle(); // black all around, else white
        glActiveTexture(GL_TEXTURE0 + static_cast<uint32_t>(uniform.textureUnit));
        glBindTexture(isCube ? GL_TEXTURE_CUBE_MAP : GL_TEXTURE_2D, texture ? texture->Handle() : none);
    }
    glActiveTexture(GL_TEXTURE0);

    // All states are set each time, so none is left over from the pass before.
    Switch(GL_BLEND, pass.blends || pass.adds);
    // Shaders have to return colours multiplied by their alpha. Half opaque white, 0.5 in each
    // channel, over 0.2 gives 0.5 + 0.2 * 0.5 = 0.6 when blended and 0.7 when added.
    glBlendFunc(GL_ONE, pass.adds ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA);
    Switch(GL_CULL_FACE, !pass.isTwoSided);
    glFrontFace(GL_CW);
    Switch(GL_DEPTH_TEST, !pass.ignoresDepth);
    // Transparent parts are tested against depths but leave none, so they don't hide what is drawn
    // after them.
    glDepthMask(!pass.blends && !pass.adds);
    Switch(GL_STENCIL_TEST, pass.isOnce);
    // A pixel is drawn only while its lowest stencil bit is 0, and drawing sets it to 1. It stays
    // so for later passes of this kind until RenderTarget::Clear. The target needs hasDepth, which
    // also brings the stencil; without one the test always passes.
    glStencilFunc(GL_NOTEQUAL, 1, 1);
    glStencilOp(GL_KEEP, GL_KEEP, GL_REPLACE);
}
