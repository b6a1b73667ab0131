namespace Korvu.Game.Creatures.Assembly;

/// <summary>
/// The animation, its variants and the areas of the game in which a facial expression is allowed. Empty lists and the
/// type None allow everything.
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
