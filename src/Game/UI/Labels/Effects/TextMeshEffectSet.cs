namespace Korvu.Game.UI.Labels.Effects;

/// <summary>
/// The effects that tags in a label's text can start, and the speeds at which the text can appear, in characters per
/// second.
/// </summary>
public sealed class TextMeshEffectSet
{
    public float SlowFadeInSpeed { get; init; } = 10;

    public float NormalFadeInSpeed { get; init; } = 50;

    public float FastFadeInSpeed { get; init; } = 90;

    public IReadOnlyList<TextMeshEffect> Effects { get; init; } = [];
}
