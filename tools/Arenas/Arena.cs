namespace Korvu.Arenas;

/// <summary>
/// The table of a match and its surroundings. A colour in a string is "#RRGGBB", or "#RRGGBB/40" with an opacity of 40
/// percent.
/// </summary>
/// <remarks>
/// Keep posts and bright edges out of the area where the opponent's fighters stand: x 560-1390, y 100-300 in pixels of
/// a 1920 x 1080 screen, from the upper left corner.
/// </remarks>
sealed record Arena
{
    public required Action<SceneryPainter> DrawBackground { get; init; }

    public Action<Props> AddFarProps { get; init; } = _ => { };

    public string FarHazeColor { get; init; } = "#FFFFFF/0";

    public Action<SceneryPainter> DrawHazeBehindAudience { get; init; } = _ => { };

    public Spectator[] Audience { get; init; } = [];

    public string AudienceHazeColor { get; init; } = "#FFFFFF/0";

    public Action<SceneryPainter> DrawSceneryInFrontOfAudience { get; init; } = _ => { };

    public required Action<GroundPainter> DrawGround { get; init; }

    public required Action<Props> AddPropsAroundTable { get; init; }

    public Action<Props> AddHangingProps { get; init; } = _ => { };

    public required TableColors TableColors { get; init; }

    public Action<Props, TableColors> DecorateTableEdge { get; init; } = (props, colors) => props.RopeAndStuds(colors);

    public required Cloth TableCloth { get; init; }

    public required Vector3 TowardsLight { get; init; }

    public required Color UnlitSideColor { get; init; }

    public required Color RimLightColor { get; init; }

    public Color CastShadowColor { get; init; } = new(0.62f, 0.47f, 0.62f);

    /// <summary>If null, the arena is lit everywhere.</summary>
    public Color? DimAreaTint { get; init; }

    public Color LitAreaTint { get; init; } = Color.White;

    public Action<LightMask> PaintLightMask { get; init; } = _ => { };

    public Action<SceneryPainter> DrawLightEffects { get; init; } = _ => { };

    public required string BottomFadeColor { get; init; }

    public string? CornerFadeColor { get; init; }

    /// <summary>Spectators at the lower edge of the picture, seen from behind.</summary>
    public Korvu_LocalData[] ForegroundAudience { get; init; } = [];

    public static Korvu_LocalData CreateAppearance(string fur, string eyes = "Bright", string mouth = "Grin",
        string clothes = "", string hat = "", string accessory = "") =>
        new() { fur = fur, eyes = eyes, mouth = mouth, clothes = clothes, headwear = hat, accessory = accessory };
}

/// <param name="Y">The height of the feet. The top of the table is at 0.</param>
sealed record Spectator(Korvu_LocalData Appearance, float X, float Z, float Y = -1.25f,
    float Size = 0.88f, bool HasChefHat = false);

sealed record TableColors(string Body, string Highlight, string Side, string Metal,
    (string Dark, string Light) Rope, string? StripeColor = null);

/// <summary>The cloth on the table, with a crest in the middle and a row of small marks on the border.</summary>
/// <param name="LineColor">The crest has this colour, too.</param>
/// <param name="DrawBorderMark">Receives the colour and the index of the mark.</param>
sealed record Cloth(
    string CenterColor, string MainColor, string OuterColor, string LineColor, string BorderColor,
    string BorderMarkColor, Action<SKCanvas, Cloth> DrawPattern, Action<SKCanvas, SKColor, int> DrawBorderMark,
    string CrestIcon = "paw-print", WindowLight? WindowLight = null);
