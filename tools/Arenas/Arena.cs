namespace Korvu.Arenas;

/// <summary>
/// Describes the picture of an arena, from back to front. Props are placed in world units: x to the right, z away from
/// the viewer, with the middle of the table at 0, 0. Painters use the pixels of a screen of 1920 x 1080. A colour is
/// "#RRGGBB", or "#RRGGBB/40" with an opacity of 40 percent. Keep the area behind the enemy's fighters (x 560-1390, y
/// 100-300) free of posts and bright edges.
/// </summary>
sealed record Arena
{
    public required Action<ScreenPainter> Background { get; init; }

    /// <summary>Distant props, and the colour of the haze over them.</summary>
    public Action<Props> FarProps { get; init; } = _ => { };
    public string FarHaze { get; init; } = "#FFFFFF/0";

    /// <summary>Painted after the distant props and before the audience.</summary>
    public Action<ScreenPainter> BehindAudience { get; init; } = _ => { };

    /// <summary>The audience behind the table, and the colour of the haze over it.</summary>
    public Spectator[] Audience { get; init; } = [];
    public string AudienceHaze { get; init; } = "#FFFFFF/0";

    /// <summary>Painted after the audience and before the near props.</summary>
    public Action<ScreenPainter> InFrontOfAudience { get; init; } = _ => { };

    /// <summary>The ground below the table, and the props that stand on it.</summary>
    public required Action<GroundPainter> Ground { get; init; }
    public required Action<Props> NearProps { get; init; }

    /// <summary>Props that hang from above. They cast no shadow.</summary>
    public Action<Props> HangingProps { get; init; } = _ => { };

    public required TableWood Table { get; init; }

    /// <summary>Decorates the side of the table.</summary>
    public Action<Props, TableWood> TableSide { get; init; } = (props, wood) => props.RopeAndStuds(wood);
    public required Cloth Cloth { get; init; }

    /// <summary>The direction of the sun, and the colours of shaded sides, lit edges and cast shadows.</summary>
    public required Vector3 TowardsSun { get; init; }
    public required Color ShadeColor { get; init; }
    public required Color RimColor { get; init; }
    public Color ShadowColor { get; init; } = new(0.62f, 0.47f, 0.62f);

    /// <summary>
    /// If this is set, the near props are darkened to this colour, and show <see cref="LitColor"/> only where
    /// <see cref="PaintLightMask"/> paints white.
    /// </summary>
    public Color? DimColor { get; init; }
    public Color LitColor { get; init; } = Color.White;
    public Action<LightMask> PaintLightMask { get; init; } = _ => { };

    /// <summary>Light that is visible in the air, such as sunbeams.</summary>
    public Action<ScreenPainter> LightEffects { get; init; } = _ => { };

    /// <summary>
    /// The colour at the bottom, behind the player's hand. The corners use it too if <see cref="CornerColor"/> is null.
    /// </summary>
    public required string EdgeColor { get; init; }
    public string? CornerColor { get; init; }

    /// <summary>The audience in front of the table, seen from behind.</summary>
    public Korvu_LocalData[] FrontAudience { get; init; } = [];

    public static Korvu_LocalData DogLook(string fur, string eyes = "Bright", string mouth = "Grin",
        string clothes = "", string hat = "", string accessory = "") =>
        new() { fur = fur, eyes = eyes, mouth = mouth, clothes = clothes, headwear = hat, accessory = accessory };
}

sealed record Spectator(Korvu_LocalData Look, float X, float Z, float Y = -1.25f,
    float Size = 0.88f, bool IsCook = false);

/// <summary>
/// The colours of the table's frame. If there is a band colour, the rim has stripes of it, as a lifebuoy has.
/// </summary>
sealed record TableWood(string Body, string Highlight, string Shade, string Metal,
    (string Dark, string Light) Rope, string? BandColor = null);

/// <summary>
/// The cloth on the table. The first three colours run from its middle to its edge. Marks are repeated along its
/// border; if <see cref="MarkColor"/> is null, they have the colour of the lines. The crest is the icon in the middle.
/// </summary>
sealed record Cloth(
    string Middle, string Body, string Rim, string LineColor, string BorderColor, Action<SKCanvas, Cloth> DrawPattern,
    Action<SKCanvas, Cloth, int> DrawMark,
    string CrestIcon = "paw-print", string? MarkColor = null, WindowLight? Sunlight = null);
