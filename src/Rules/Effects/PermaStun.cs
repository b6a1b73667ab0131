namespace Korvu;

/// <summary>Stuns cards for the rest of the match.</summary>
public class PermaStun : Effect
{
    public override void ResolveCardTarget(
        GameState state, List<RuntimeCard> targetCard, RuntimeAbility abilityData, RuntimeCard? card) =>
        Stun.StunCards(state, targetCard, RuntimePassive.PERMANENT, card);
}
