namespace Korvu.Arenas;

/// <summary>
/// Describes an arena: the table of a match and its surroundings. Props are placed in world units: x to the right, z
/// away from the viewer, with the middle of the table at 0, 0. <see cref="SceneryPainter"/> uses the pixels of a screen
/// of 1920 x 1080. A colour is "#RRGGBB", or "#RRGGBB/40" with an opacity of 40 percent.
/// </summary>
/// <remarks>
/// The opponent's fighters cover x 560-1390, y 100-300 on the screen. Keep posts and bright edges out of this area.
/// </remarks>
sealed record Arena
{
    public required Action<SceneryPainter> Background { get; init; }

    public Action<Props> FarProps { get; init; } = _ => { };

    /// <summary>The colour of the haze over the distant props.</summary>
    public string FarHaze { get; init; } = "#FFFFFF/0";

    /// <summary>Painted after the distant props and before the audience.</summary>
    public Action<SceneryPainter> BehindAudience { get; init; } = _ => { };

    /// <summary>The audience behind the table.</summary>
    public Spectator[] Audience { get; init; } = [];

    /// <summary>The colour of the haze over the audience.</summary>
    public string AudienceHaze { get; init; } = "#FFFFFF/0";

    /// <summary>Painted after the audience and before the near props.</summary>
    public Action<SceneryPainter> InFrontOfAudience { get; init; } = _ => { };

    public required Action<GroundPainter> Ground { get; init; }

    /// <summary>Props that stand on the ground around the table.</summary>
    public required Action<Props> NearProps { get; init; }

    /// <summary>Props that hang from above. They cast no shadow.</summary>
    public Action<Props> HangingProps { get; init; } = _ => { };

    public required TableColors Table { get; init; }

    /// <summary>Decorates the side of the table.</summary>
    public Action<Props, TableColors> TableSide { get; init; } = (props, colors) => props.RopeAndStuds(colors);
    public required Cloth Cloth { get; init; }

    public required Vector3 TowardsSun { get; init; }

    /// <summary>The colour of sides that face away from the sun.</summary>
    public required Color ShadeColor { get; init; }

    /// <summary>The colour of lit edges.</summary>
    public required Color RimColor { get; init; }

    /// <summary>The colour of the shadows that props cast.</summary>
    public Color ShadowColor { get; init; } = new(0.62f, 0.47f, 0.62f);

    /// <summary>
    /// The tint of the near props where <see cref="PaintLightMask"/> paints no light. An arena without this colour is
    /// lit everywhere.
    /// </summary>
    public Color? DimColor { get; init; }

    /// <summary>The tint of the near props in the light.</summary>
    public Color LitColor { get; init; } = Color.White;
    public Action<LightMask> PaintLightMask { get; init; } = _ => { };

    /// <summary>Light that is visible in the air, such as sunbeams.</summary>
    public Action<SceneryPainter> LightEffects { get; init; } = _ => { };

    /// <summary>
    /// The colour at the bottom, behind the player's hand. The corners use it too if <see cref="CornerColor"/> is null.
    /// </summary>
    public required string BottomColor { get; init; }
    public string? CornerColor { get; init; }

    /// <summary>The audience in front of the table, seen from behind.</summary>
    public Korvu_LocalData[] FrontAudience { get; init; } = [];

    public static Korvu_LocalData CreateAppearance(string fur, string eyes = "Bright", string mouth = "Grin",
        string clothes = "", string hat = "", string accessory = "") =>
        new() { fur = fur, eyes = eyes, mouth = mouth, clothes = clothes, headwear = hat, accessory = accessory };
}

sealed record Spectator(Korvu_LocalData Appearance, float X, float Z, float Y = -1.25f,
    float Size = 0.88f, bool IsCook = false);

/// <summary>
/// The colours of the table's frame. If <see cref="BandColor"/> is set, the rim has stripes like a lifebuoy.
/// </summary>
sealed record TableColors(string Body, string Highlight, string Shade, string Metal,
    (string Dark, string Light) Rope, string? BandColor = null);

/// <summary>
/// The cloth on the table. <see cref="DrawMark"/> draws one of the small marks along its border. It also receives the
/// index of this mark. If <see cref="MarkColor"/> is null, the marks have the colour of the lines.
/// </summary>
sealed record Cloth(
    string MiddleColor, string BodyColor, string RimColor, string LineColor, string BorderColor,
    Action<SKCanvas, Cloth> DrawPattern, Action<SKCanvas, Cloth, int> DrawMark,
    string CrestIcon = "paw-print", string? MarkColor = null, WindowLight? Sunlight = null);
