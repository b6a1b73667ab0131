using static Korvu.Records.GameEnums;

namespace Korvu.Game.Battle.Presentation.Creatures.Assembly;

/// <summary>A state, some of its variants and some areas of the game. Empty lists and the state None stand for all.</summary>
public sealed class KorvuTraitActivationAnimations
{
    public KorvuAnimationType type = KorvuAnimationType.None;
    public List<int> subStates = [];
    public List<KorvuAreas> allAllowedAreas = [];
}
