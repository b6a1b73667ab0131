namespace Korvu.Arenas;

/// <summary>
/// A place to fight in, described from back to front. Props stand in world units: x to the right, z away from us, the
/// table's middle at 0, 0. What is painted flat counts in the 1920 x 1080 of a usual screen. A colour is "#RRGGBB", or
/// "#RRGGBB/40" where it covers only 40 percent. Behind the enemy row (x 560-1390, y 100-300) keep it calm: no posts,
/// no bright edges.
/// </summary>
sealed record Arena
{
    /// <summary>Behind everything, painted flat.</summary>
    public required Action<Easel> Sky { get; init; }

    /// <summary>Bodies far away, and the haze over them.</summary>
    public Action<Props> Far { get; init; } = _ => { };
    public string FarHaze { get; init; } = "#FFFFFF/0";

    /// <summary>Between the far things and the guests.</summary>
    public Action<Easel> Mist { get; init; } = _ => { };

    /// <summary>Who watches from behind the table, and the haze over them.</summary>
    public Guest[] Guests { get; init; } = [];
    public string GuestHaze { get; init; } = "#FFFFFF/0";

    /// <summary>Between the guests and the near things.</summary>
    public Action<Easel> Veil { get; init; } = _ => { };

    /// <summary>What the table stands on, and the bodies around it.</summary>
    public required Action<Floor> Ground { get; init; }
    public required Action<Props> Near { get; init; }

    /// <summary>What hangs; it throws no shadow.</summary>
    public Action<Props> Above { get; init; } = _ => { };

    public required Timber Table { get; init; }

    /// <summary>What runs round the side of the table.</summary>
    public Action<Props, Timber> Side { get; init; } = (props, timber) => props.RopeAndStuds(timber);
    public required Mat Cloth { get; init; }

    /// <summary>Where the light comes from, and the colours of shade, edges and shadows.</summary>
    public required Vector3 Sun { get; init; }
    public required Color Shade { get; init; }
    public required Color Rim { get; init; }
    public Color Shadow { get; init; } = new(0.62f, 0.47f, 0.62f);

    /// <summary>
    /// A dark place is painted twice: dim, and then lit where <see cref="LitBy"/> lets light through.
    /// </summary>
    public Color? Dim { get; init; }
    public Color Lit { get; init; } = Color.White;
    public Action<Mask> LitBy { get; init; } = _ => { };

    /// <summary>Light that shows in the air.</summary>
    public Action<Easel> Light { get; init; } = _ => { };

    /// <summary>
    /// The colour into which the place of the hand sinks, and the corners unless they have their own.
    /// </summary>
    public required string Edge { get; init; }
    public string? Corners { get; init; }

    /// <summary>Who watches from below with their backs to us.</summary>
    public Korvu_LocalData[] Watching { get; init; } = [];

    public static Korvu_LocalData Dog(string fur, string eyes = "Bright", string mouth = "Grin", string clothes = "",
        string hat = "", string acc = "") =>
        new() { fur = fur, eyes = eyes, mouth = mouth, clothes = clothes, headwear = hat, accessory = acc };
}

/// <summary>Somebody in the audience; a cook wears his hat.</summary>
sealed record Guest(Korvu_LocalData Look, float X, float Z, float Y = -1.25f, float Size = 0.88f, bool IsCook = false);

/// <summary>
/// The wood of the table: body, lit edge, deep side, rivets and rope. Bands alternate with the body around the rim, as
/// on a lifebuoy.
/// </summary>
sealed record Timber(string Wood, string Lit, string Deep, string Metal,
    (string Dark, string Light) Rope, string? Bands = null);

/// <summary>
/// The cloth to fight on, from its bright middle to its edge; its weave, what runs along its border, the sign in its
/// middle, the colour of what runs along the border where it is not that of the lines, and perhaps the sun on it.
/// </summary>
sealed record Mat(
    string Middle, string Body, string Rim, string Line, string Border, Action<SKCanvas, Mat> Pattern,
    Action<SKCanvas, Mat, int> Mark,
    string Crest = "paw-print", string? Ornament = null, Panes? Sun = null);
