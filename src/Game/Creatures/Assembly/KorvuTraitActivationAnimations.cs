namespace Korvu.Game.Creatures.Assembly;

/// <summary>
/// When a Korvu may show a facial expression. Empty lists and <see cref="KorvuAnimationType.None"/> allow everything.
/// </summary>
public sealed class KorvuTraitActivationAnimations
{
    public KorvuAnimationType type = KorvuAnimationType.None;
    public List<int> subStates = [];
    public List<KorvuAreas> allAllowedAreas = [];

    public bool Matches(KorvuAnimationType state, int subState, KorvuAreas area) =>
        (type == KorvuAnimationType.None || (type == state && (subStates.Count == 0 || subStates.Contains(subState))))
        && (area == KorvuAreas.Editor || AllowsArea(area));

    public bool AllowsArea(KorvuAreas area) => allAllowedAreas.Count == 0 || allAllowedAreas.Contains(area);
}
