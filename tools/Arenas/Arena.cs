namespace Korvu.Arenas;

/// <summary>
/// Describes a place to fight in, from back to front. Props stand in units of the world: x to the right, z away from
/// the viewer, with the middle of the table at 0, 0. Flat painting uses the pixels of a screen of 1920 x 1080. A colour
/// is "#RRGGBB", or "#RRGGBB/40" for one that covers only 40 percent. Keep the area behind the enemy's fighters calm (x
/// 560-1390, y 100-300), without posts or bright edges.
/// </summary>
sealed record Arena
{
    /// <summary>The background, painted flat.</summary>
    public required Action<Easel> Sky { get; init; }

    /// <summary>Props far away, and the colour of the haze over them.</summary>
    public Action<Props> Far { get; init; } = _ => { };
    public string FarHaze { get; init; } = "#FFFFFF/0";

    /// <summary>What is painted between the far props and the guests.</summary>
    public Action<Easel> Mist { get; init; } = _ => { };

    /// <summary>The audience behind the table, and the colour of the haze over it.</summary>
    public Guest[] Guests { get; init; } = [];
    public string GuestHaze { get; init; } = "#FFFFFF/0";

    /// <summary>What is painted between the guests and the near props.</summary>
    public Action<Easel> Veil { get; init; } = _ => { };

    /// <summary>The ground below the table, and the props around it.</summary>
    public required Action<Floor> Ground { get; init; }
    public required Action<Props> Near { get; init; }

    /// <summary>Things that hang from above. They cast no shadow.</summary>
    public Action<Props> Above { get; init; } = _ => { };

    public required Timber Table { get; init; }

    /// <summary>What decorates the side of the table.</summary>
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

    /// <summary>Light that can be seen in the air, such as sunbeams.</summary>
    public Action<Easel> Light { get; init; } = _ => { };

    /// <summary>
    /// The colour at the bottom, where the player's hand is, and in the corners if they have none of their own.
    /// </summary>
    public required string Edge { get; init; }
    public string? Corners { get; init; }

    /// <summary>The audience in front of the table, seen from behind.</summary>
    public Korvu_LocalData[] Watching { get; init; } = [];

    public static Korvu_LocalData Dog(string fur, string eyes = "Bright", string mouth = "Grin", string clothes = "",
        string hat = "", string acc = "") =>
        new() { fur = fur, eyes = eyes, mouth = mouth, clothes = clothes, headwear = hat, accessory = acc };
}

/// <summary>A creature in the audience.</summary>
sealed record Guest(Korvu_LocalData Look, float X, float Z, float Y = -1.25f, float Size = 0.88f, bool IsCook = false);

/// <summary>
/// The wood of the table: body, lit edge, deep side, rivets and rope. Bands alternate with the body around the rim, as
/// on a lifebuoy.
/// </summary>
sealed record Timber(string Wood, string Lit, string Deep, string Metal,
    (string Dark, string Light) Rope, string? Bands = null);

/// <summary>
/// The cloth on the table: its colours from the middle to the edge, its weave, the pattern along its border, the sign
/// in its middle, the colour of that pattern if it differs from the lines, and sunlight that falls on it.
/// </summary>
sealed record Mat(
    string Middle, string Body, string Rim, string Line, string Border, Action<SKCanvas, Mat> Pattern,
    Action<SKCanvas, Mat, int> Mark,
    string Crest = "paw-print", string? Ornament = null, Panes? Sun = null);
