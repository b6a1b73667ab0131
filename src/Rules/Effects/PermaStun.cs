namespace Korvu;

/// <summary>Keeps cards from attacking for good.</summary>
public class PermaStun : Effect
{
    public override void ResolveCardTarget(GameState state, List<RuntimeCard> targetCard, RuntimeAbility abilityData, RuntimeCard? card) =>
        Stun.StunCards(state, targetCard, RuntimePassive.PERMANENT, card);
}
