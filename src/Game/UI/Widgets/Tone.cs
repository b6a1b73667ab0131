namespace Korvu.Game.UI.Widgets;

/// <summary>The three colours of a body: its upper part in the light, its middle, and its deep lower edge.</summary>
public sealed record Tone(Color Light, Color Middle, Color Deep)
{
    /// <summary>What the player most likely wants to do.</summary>
    public static readonly Tone Gold = Of("#FFE06A", "#FFA82A", "#CC661A");

    /// <summary>Yes.</summary>
    public static readonly Tone Green = Of("#9BEA8C", "#45BA62", "#23804A");

    /// <summary>What leads elsewhere.</summary>
    public static readonly Tone Blue = Of("#8AD0FF", "#3A94EE", "#2262B0");

    /// <summary>What cannot be undone.</summary>
    public static readonly Tone Red = Of("#FF9A84", "#E5434A", "#A0263C");

    /// <summary>What can wait, and plates behind white letters.</summary>
    public static readonly Tone Plum = Of("#A988C4", "#70508E", "#46305E");

    /// <summary>What is chosen among several.</summary>
    public static readonly Tone Orange = Of("#FFB45A", "#FF8420", "#B84A14");

    /// <summary>What does not answer now.</summary>
    public static readonly Tone Stone = Of("#D8CCD2", "#A898A4", "#6E6070");

    /// <summary>The same under the pointer.</summary>
    public Tone Lit => new(Color.Lerp(Light, Color.White, 0.45f), Color.Lerp(Middle, Light, 0.5f), Deep);

    static Tone Of(string light, string middle, string deep) => new(Color.Parse(light), Color.Parse(middle), Color.Parse(deep));
}
