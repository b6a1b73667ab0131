namespace Korvu.Game.UI.Widgets;

/// <summary>The three colours of a button: its light top, its middle and its dark lower edge.</summary>
public sealed record Tone(Color Light, Color Middle, Color Dark)
{
    /// <summary>For the action that the player most likely wants.</summary>
    public static readonly Tone Gold = Of("#FFE06A", "#FFA82A", "#CC661A");

    /// <summary>For confirmation.</summary>
    public static readonly Tone Green = Of("#9BEA8C", "#45BA62", "#23804A");

    /// <summary>For buttons that open or change something.</summary>
    public static readonly Tone Blue = Of("#8AD0FF", "#3A94EE", "#2262B0");

    /// <summary>For actions that cannot be undone.</summary>
    public static readonly Tone Red = Of("#FF9A84", "#E5434A", "#A0263C");

    /// <summary>For less important actions, and for backgrounds of white text.</summary>
    public static readonly Tone Plum = Of("#A988C4", "#70508E", "#46305E");

    /// <summary>For the selected one of several options.</summary>
    public static readonly Tone Orange = Of("#FFB45A", "#FF8420", "#B84A14");

    /// <summary>For disabled buttons.</summary>
    public static readonly Tone Stone = Of("#D8CCD2", "#A898A4", "#6E6070");

    /// <summary>The same tone with brighter colours, for a button under the pointer.</summary>
    public Tone Highlighted => new(Color.Lerp(Light, Color.White, 0.45f), Color.Lerp(Middle, Light, 0.5f), Dark);

    static Tone Of(string light, string middle, string dark) =>
        new(Color.Parse(light), Color.Parse(middle), Color.Parse(dark));
}
