namespace Korvu.Game.Creatures.Assembly;

/// <summary>
/// Selects animation states, variants and areas of the game. Empty lists and the state None match everything.
/// </summary>
public sealed class KorvuTraitActivationAnimations
{
    public KorvuAnimationType type = KorvuAnimationType.None;
    public List<int> subStates = [];
    public List<KorvuAreas> allAllowedAreas = [];

    /// <summary>Every effect is allowed in the area Editor.</summary>
    public bool Matches(KorvuAnimationType state, int subState, KorvuAreas area) =>
        (type == KorvuAnimationType.None || (type == state && (subStates.Count == 0 || subStates.Contains(subState))))
        && (area == KorvuAreas.Editor || AllowsArea(area));

    public bool AllowsArea(KorvuAreas area) => allAllowedAreas.Count == 0 || allAllowedAreas.Contains(area);
}
