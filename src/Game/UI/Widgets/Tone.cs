using Korvu.Engine.Rendering;

namespace Korvu.Game.UI.Widgets;

/// <summary>The three colours of a body: its upper part in the light, its middle, and its deep lower edge.</summary>
public sealed record Tone(Color Light, Color Middle, Color Deep)
{
    /// <summary>What the player most likely wants to do.</summary>
    public static readonly Tone Gold = Of("#FFD35C", "#FFAE2B", "#D9761A");

    /// <summary>Yes.</summary>
    public static readonly Tone Green = Of("#8FE08A", "#4FBF6B", "#2C8A50");

    /// <summary>What leads elsewhere.</summary>
    public static readonly Tone Blue = Of("#7CC8FF", "#3F97EE", "#2567B5");

    /// <summary>What cannot be undone.</summary>
    public static readonly Tone Red = Of("#FF8D7E", "#E4484F", "#A82A3C");

    /// <summary>What can wait, and plates behind white letters.</summary>
    public static readonly Tone Plum = Of("#9A78B4", "#6F4F8A", "#472F5E");

    /// <summary>What does not answer now.</summary>
    public static readonly Tone Stone = Of("#CFC3C0", "#AFA2A3", "#85787D");

    static Tone Of(string light, string middle, string deep) => new(Color.Parse(light), Color.Parse(middle), Color.Parse(deep));
}
