namespace Korvu.Game.UI.Labels.Effects;

/// <summary>
/// The effects that tags in a label's text can start, and the three speeds, in characters per second, from which
/// <see cref="UILocLabelBase.FadeInSpeed"/> selects one.
/// </summary>
public sealed class TextMeshEffectSet
{
    public float SlowFadeInSpeed { get; init; } = 10;

    public float NormalFadeInSpeed { get; init; } = 50;

    public float FastFadeInSpeed { get; init; } = 90;

    public IReadOnlyList<TextMeshEffect> Effects { get; init; } = [];
}
