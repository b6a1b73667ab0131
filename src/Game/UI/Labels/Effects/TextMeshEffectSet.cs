namespace Korvu.Game.UI.Labels.Effects;

/// <summary>All speeds are in characters per second.</summary>
public sealed class TextMeshEffectSet
{
    public float SlowFadeInSpeed { get; init; } = 10;

    public float NormalFadeInSpeed { get; init; } = 50;

    public float FastFadeInSpeed { get; init; } = 90;

    public IReadOnlyList<TextMeshEffect> Effects { get; init; } = [];
}
