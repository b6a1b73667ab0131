namespace Korvu;

/// <summary>Creates new cards, such as fighters or weapons, and puts them into play.</summary>
public class SummonCreature : Effect
{
    public override void ResolvePlayerTarget(
        GameState state, List<PlayerInfo> targetPlayer, RuntimeAbility abilityData, RuntimeCard? card)
    {
        var cardId = new CardID(abilityData.Get(AbilityKeywords.CardID, 0), _isGold: false);
        foreach (var player in targetPlayer)
        {
            if (state.environment.GetFullCatalogCard(cardId) == null)
            {
                state.environment.LogWarning($"Could not summon Card {cardId.id}");
                continue;
            }
            for (var remainingCount = abilityData.Get(AbilityKeywords.Amount, 1); remainingCount > 0; remainingCount--)
            {
                var summonedCard = player.CreateRuntimeCard(cardId)!;
                summonedCard.setId = card?.setId ?? 0;
                Summon(state.effectSolver!, player, summonedCard, abilityData);
            }
        }
    }

    static void Summon(EffectSolver solver, PlayerInfo player, RuntimeCard summonedCard, RuntimeAbility ability)
    {
        switch (summonedCard.cardType)
        {
            case CardTypesEnum.Fighter:
                if (player.board.AddCardCreatedByEffect(summonedCard))
                    CompleteSummoning(solver, player, summonedCard, GameZonesEnum.Board);
                break;

            case CardTypesEnum.Weapon:
                BuffWeapon(summonedCard, ability);
                // If the hero already has a weapon, nothing is added here, and CompleteSummoning replaces the old
                // weapon.
                player.weapons.AddCardCreatedByEffect(summonedCard);
                CompleteSummoning(solver, player, summonedCard, GameZonesEnum.Weapon);
                solver.SetDestroyConditions(summonedCard);
                solver.SetTriggers(summonedCard);
                break;

            default:
                player.board.AddCard(summonedCard);
                CompleteSummoning(solver, player, summonedCard, GameZonesEnum.Board);
                break;
        }
    }

    // Lets abilities react to the summoned card, and equips the card if it is a weapon. The card comes from no other
    // zone, so the zone that the card enters also counts as the origin.
    static void CompleteSummoning(
        EffectSolver solver, PlayerInfo player, RuntimeCard summonedCard, GameZonesEnum zone) =>
        solver.MoveCard(player.photonID, summonedCard, originZone: zone, destinationZone: zone, targetInfo: null);

    static void BuffWeapon(RuntimeCard weapon, RuntimeAbility ability)
    {
        var duration = ability.Get(AbilityKeywords.Duration, StatModifier.PERMANENT);
        weapon.weapon_isTurnBuff = duration == 1;
        AddBonus(CardStatsEnum.Attack, ability.Get(AbilityKeywords.Attack));
        AddBonus(CardStatsEnum.Life, ability.Get(AbilityKeywords.Life));

        void AddBonus(CardStatsEnum stat, int? value)
        {
            if (value != null)
                weapon.namedStats[stat].AddModifier(
                    new StatModifier(value.Value, duration, delay: 0, fromAura: false), invokeUpdate: true);
        }
    }
}
