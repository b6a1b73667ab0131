namespace Korvu.Engine.Rendering;

/// <summary>
/// A shader with values for its uniforms. Renderers may share one; change a <see cref="Clone"/> where only one thing is
/// to look different.
/// What one material of a shader sets, all of them should set: a uniform keeps its value from one draw to the next.
/// </summary>
public sealed class Material(string name, Shader shader)
{
    readonly List<(string Name, Vector4 Value, bool IsNumber)> values = [];
    readonly List<(string Name, Texture? Texture)> textures = [];
    readonly SortedSet<string> keywords = new(StringComparer.Ordinal);
    Shadow shadow;
    string allKeywords = "", allKeywordsSkinned = "SKINNED";

    public string Name { get; set; } = name;

    public Shader Shader { get; set; } = shader;

    /// <summary>Multiplies everything, through the shader's <c>_ColorTint</c>.</summary>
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

    public Blend Blend { get; set; }

    public Shadow Shadow
    {
        get => shadow;
        set
        {
            shadow = value;
            SetKeyword("RECEIVES_SHADOW", value == Shadow.Receive);
        }
    }

    /// <summary>How thick the ink around the shape is, in world units; 0 for none.</summary>
    public float Outline { get; set; }

    public Color OutlineColor { get; set; } = Color.Ink;

    /// <summary>Whether the back of a surface shows too, as with cloth and leaves.</summary>
    public bool TwoSided { get; set; }

    /// <summary>Grows with every change of a value.</summary>
    internal int Version { get; private set; }

    public void Set(string uniform, Color value) => Set(uniform, (Vector4)value, isNumber: false);

    public void Set(string uniform, Vector4 value) => Set(uniform, value, isNumber: false);

    public void Set(string uniform, float value) => Set(uniform, new Vector4(value), isNumber: true);

    public void Set(string uniform, Texture? texture)
    {
        Version++;
        if (uniform == "_MainTexture")
            SetKeyword("HAS_PICTURE", texture is not null);
        for (var i = 0; i < textures.Count; i++)
        {
            if (textures[i].Name != uniform)
                continue;
            textures[i] = (uniform, texture);
            return;
        }
        textures.Add((uniform, texture));
    }

    public Vector4 Get(string uniform, Vector4 otherwise = default)
    {
        foreach (var (known, value, _) in values)
            if (known == uniform)
                return value;
        return otherwise;
    }

    public Texture? GetTexture(string uniform)
    {
        foreach (var (known, texture) in textures)
            if (known == uniform)
                return texture;
        return null;
    }

    public void SetKeyword(string keyword, bool on)
    {
        if (!(on ? keywords.Add(keyword) : keywords.Remove(keyword)))
            return;
        allKeywords = string.Join(' ', keywords);
        allKeywordsSkinned = allKeywords + " SKINNED";
    }

    public bool HasKeyword(string keyword) => keywords.Contains(keyword);

    public Material Clone()
    {
        var copy = new Material(Name, Shader)
        {
            Blend = Blend, Shadow = Shadow, Outline = Outline, OutlineColor = OutlineColor, TwoSided = TwoSided,
        };
        copy.values.AddRange(values);
        copy.textures.AddRange(textures);
        foreach (var keyword in keywords)
            copy.SetKeyword(keyword, true);
        return copy;
    }

    internal ShaderProgram Program(bool skinned) => Shader.Program(skinned ? allKeywordsSkinned : allKeywords);

    /// <summary>
    /// Hands the values to the program in use. Textures are bound each time, since others may have taken their slots.
    /// </summary>
    internal void Apply(ShaderProgram program, uint white)
    {
        var slot = FirstTextureSlot;
        foreach (var (uniform, texture) in textures)
        {
            Raylib_cs.Rlgl.ActiveTextureSlot(slot);
            Raylib_cs.Rlgl.EnableTexture(texture?.Use() is > 0 and var id ? id : white);
            program.SetSlot(uniform, slot++);
        }
        if (program.Shown == (this, Version))
            return;
        program.Shown = (this, Version);
        program.Set("_ColorTint", Vector4.One);
        program.Set("_OpacityPercent", 1f);
        if (MainTexture is null)
            program.SetSlot("_MainTexture", WhiteSlot);
        foreach (var (uniform, value, isNumber) in values)
        {
            if (isNumber)
                program.Set(uniform, value.X);
            else
                program.Set(uniform, value);
        }
    }

    /// <summary>The slots before it hold what every surface may read.</summary>
    internal const int WhiteSlot = 0, ShadowSlot = 1, FirstTextureSlot = 2;

    void Set(string uniform, Vector4 value, bool isNumber)
    {
        Version++;
        for (var i = 0; i < values.Count; i++)
        {
            if (values[i].Name != uniform)
                continue;
            values[i] = (uniform, value, isNumber);
            return;
        }
        values.Add((uniform, value, isNumber));
    }
}
