/*
 * Stuns cards through Stun.StunCards with a permanent duration, whatever Duration the ability has.
 */
namespace Korvu;

public class PermaStun : Effect
{
    public override void ResolveCardTarget(
        GameState state, List<RuntimeCard> targetCard, RuntimeAbility abilityData, RuntimeCard? card) =>
        Stun.StunCards(state, targetCard, duration: RuntimePassive.PERMANENT, source: card);
}
