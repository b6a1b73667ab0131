/*
 * Holds the uniform values, textures and keywords that a shader program needs for drawing. The
 * keywords, joined into a string, choose the program in GetProgram, and Apply then passes the
 * values and textures to that program. Set raises Version, and the program remembers which
 * material and Version it received last, so drawing repeatedly with an unchanged material skips
 * the values. Values and textures lie in short lists that are searched by uniform name.
 */
namespace Korvu.Engine.Rendering;

/// <summary>
/// All materials of a shader must set the same uniforms, because a uniform keeps its value until another material sets
/// it. Only the tint, the opacity and the main texture have default values.
/// </summary>
public sealed class Material(string name, Shader shader)
{
    readonly List<(string Name, Vector4 Value, bool IsScalar)> values = [];
    readonly List<(string Name, Texture? Texture)> textures = [];
    /// <summary>
    /// Sorted, so the same keywords give the same string in whatever order they were switched on.
    /// </summary>
    readonly SortedSet<string> keywords = new(StringComparer.Ordinal);
    ShadowMode shadow;
    /// <summary>
    /// Kept ready here so that GetProgram builds no string while drawing.
    /// </summary>
    string programKeywords = "", skinnedProgramKeywords = "SKINNED";

    public string Name { get; set; } = name;

    public Shader Shader { get; set; } = shader;

    public Color Color
    {
        get => (Color)Get("_ColorTint", Vector4.One);
        set => Set("_ColorTint", value);
    }

    public Texture? MainTexture
    {
        get => GetTexture("_MainTexture");
        set => Set("_MainTexture", value);
    }

    public SurfaceBlend Blend { get; set; }

    public ShadowMode Shadow
    {
        get => shadow;
        set
        {
            shadow = value;
            // The shadow mode takes part in choosing the program, so a change here can make
            // GetProgram return another one.
            SetKeyword("RECEIVES_SHADOW", value == ShadowMode.Receive);
        }
    }

    /// <summary>In the object's own units, so the outline is scaled with the object.</summary>
    public float OutlineWidth { get; set; }

    public Color OutlineColor { get; set; } = Color.Ink;

    public bool IsTwoSided { get; set; }

    internal int Version { get; private set; }

    public void Set(string uniform, Color value) => Set(uniform, (Vector4)value, isScalar: false);

    public void Set(string uniform, Vector4 value) => Set(uniform, value, isScalar: false);

    /// <summary>
    /// The number fills all four components, so Get returns it four times, while Apply passes on X
    /// alone.
    /// </summary>
    public void Set(string uniform, float value) => Set(uniform, new Vector4(value), isScalar: true);

    public void Set(string uniform, Texture? texture)
    {
        Version++;
        if (uniform == "_MainTexture")
            SetKeyword("HAS_MAIN_TEXTURE", texture is not null);
        for (var i = 0; i < textures.Count; i++)
        {
            if (textures[i].Name != uniform)
                continue;
            // Replacing the entry in place keeps its position in the list, and with it the slot
            // that Apply assigns. A null texture keeps its entry too.
            textures[i] = (uniform, texture);
            return;
        }
        textures.Add((uniform, texture));
    }

    public Vector4 Get(string uniform, Vector4 fallback = default)
    {
        foreach (var (name, value, _) in values)
            if (name == uniform)
                return value;
        return fallback;
    }

    public Texture? GetTexture(string uniform)
    {
        foreach (var (name, texture) in textures)
            if (name == uniform)
                return texture;
        return null;
    }

    public void SetKeyword(string keyword, bool on)
    {
        // Add and Remove return false if the set already was as requested, and then the strings
        // are still right.
        if (!(on ? keywords.Add(keyword) : keywords.Remove(keyword)))
            return;
        programKeywords = string.Join(' ', keywords);
        skinnedProgramKeywords = programKeywords + " SKINNED";
    }

    public bool HasKeyword(string keyword) => keywords.Contains(keyword);

    public Material Clone()
    {
        // Assigning Shadow runs its setter and so sets its keyword. The loop below brings over the
        // others, such as HAS_MAIN_TEXTURE, which copying the texture list directly does not set.
        var copy = new Material(Name, Shader)
        {
            Blend = Blend, Shadow = Shadow, IsTwoSided = IsTwoSided,
            OutlineWidth = OutlineWidth, OutlineColor = OutlineColor,
        };
        copy.values.AddRange(values);
        copy.textures.AddRange(textures);
        foreach (var keyword in keywords)
            copy.SetKeyword(keyword, on: true);
        return copy;
    }

    internal ShaderProgram GetProgram(bool isSkinned) =>
        Shader.GetProgram(isSkinned ? skinnedProgramKeywords : programKeywords);

    internal void Apply(ShaderProgram program, uint whiteTextureId)
    {
        // Textures must be set every time, because other materials use the same slots.
        var slot = FirstMaterialTextureSlot;
        foreach (var (uniform, texture) in textures)
        {
            Raylib_cs.Rlgl.ActiveTextureSlot(slot);
            // A missing texture and one whose id is 0 are both replaced by the white texture.
            Raylib_cs.Rlgl.EnableTexture(
                texture?.GetTextureId() is > 0 and var textureId ? textureId : whiteTextureId);
            program.SetTextureSlot(uniform, slot++);
        }
        // The program still holds these values from the last time, so nothing more needs to be
        // sent.
        if (program.AppliedMaterial == (this, Version))
            return;
        program.AppliedMaterial = (this, Version);
        // The defaults come before the loop, so that values set in this material overwrite them.
        program.Set("_ColorTint", Vector4.One);
        program.Set("_OpacityPercent", 1f);
        // Without an entry for the main texture, the loop above has not assigned a slot to this
        // uniform.
        if (MainTexture is null)
            program.SetTextureSlot("_MainTexture", WhiteTextureSlot);
        foreach (var (uniform, value, isScalar) in values)
        {
            if (isScalar)
                program.Set(uniform, value.X);
            else
                program.Set(uniform, value);
        }
    }

    /// <summary>
    /// Slots 0 and 1 are reserved, so the first two textures of a material go to slots 2 and 3.
    /// </summary>
    internal const int WhiteTextureSlot = 0, ShadowMapSlot = 1, FirstMaterialTextureSlot = 2;

    void Set(string uniform, Vector4 value, bool isScalar)
    {
        Version++;
        for (var i = 0; i < values.Count; i++)
        {
            if (values[i].Name != uniform)
                continue;
            values[i] = (uniform, value, isScalar);
            return;
        }
        values.Add((uniform, value, isScalar));
    }
}
