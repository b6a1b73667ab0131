namespace Korvu.Game.Creatures.Assembly;

/// <summary>
/// When a creature may show a facial expression: during which animation, in which variants of it, and in which areas
/// of the game. Empty lists and the type None allow everything.
/// </summary>
public sealed class KorvuTraitActivationAnimations
{
    public KorvuAnimationType type = KorvuAnimationType.None;
    public List<int> subStates = [];
    public List<KorvuAreas> allAllowedAreas = [];

    /// <summary>In the area Editor, only the animation has to match.</summary>
    public bool Matches(KorvuAnimationType state, int subState, KorvuAreas area) =>
        (type == KorvuAnimationType.None || (type == state && (subStates.Count == 0 || subStates.Contains(subState))))
        && (area == KorvuAreas.Editor || AllowsArea(area));

    public bool AllowsArea(KorvuAreas area) => allAllowedAreas.Count == 0 || allAllowedAreas.Contains(area);
}
