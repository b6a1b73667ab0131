namespace Korvu.Game.Creatures.Assembly;

/// <summary>
/// A state, some of its variants and some areas of the game. Empty lists and the state None stand for all.
/// </summary>
public sealed class KorvuTraitActivationAnimations
{
    public KorvuAnimationType type = KorvuAnimationType.None;
    public List<int> subStates = [];
    public List<KorvuAreas> allAllowedAreas = [];

    /// <summary>The editor shows everything.</summary>
    public bool Matches(KorvuAnimationType state, int subState, KorvuAreas area) =>
        (type == KorvuAnimationType.None || (type == state && (subStates.Count == 0 || subStates.Contains(subState))))
        && (area == KorvuAreas.Editor || AllowsArea(area));

    public bool AllowsArea(KorvuAreas area) => allAllowedAreas.Count == 0 || allAllowedAreas.Contains(area);
}
