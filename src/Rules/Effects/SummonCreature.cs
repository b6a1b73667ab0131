namespace Korvu;

/// <summary>Creates new cards, such as fighters or weapons, and puts them into play.</summary>
public class SummonCreature : Effect
{
    public override void ResolvePlayerTarget(
        GameState state, List<PlayerInfo> targetPlayer, RuntimeAbility abilityData, RuntimeCard? card)
    {
        var cardId = new CardID(abilityData.Get(AbilityKeywords.CardID, 0), false);
        foreach (var player in targetPlayer)
        {
            if (state.environment.GetFullCatalogCard(cardId) == null)
            {
                state.environment.LogWarning($"Could not summon Card {cardId.id}");
                continue;
            }
            for (var remaining = abilityData.Get(AbilityKeywords.Amount, 1); remaining > 0; remaining--)
            {
                var summoned = player.CreateRuntimeCard(cardId)!;
                // A summoned card belongs to the same card set as the card that summons it.
                summoned.setId = card?.setId ?? 0;
                Summon(state.effectSolver!, player, summoned, abilityData);
            }
        }
    }

    static void Summon(EffectSolver solver, PlayerInfo player, RuntimeCard summoned, RuntimeAbility ability)
    {
        switch (summoned.cardType)
        {
            case CardTypesEnum.Fighter:
                if (player.board.AddCardCreatedByEffect(summoned))
                    EnterPlay(solver, player, summoned, GameZonesEnum.Board);
                break;

            case CardTypesEnum.Weapon:
                BuffWeapon(summoned, ability);
                // If the hero already has a weapon, EnterPlay replaces it.
                player.weapons.AddCardCreatedByEffect(summoned);
                EnterPlay(solver, player, summoned, GameZonesEnum.Weapon);
                solver.SetDestroyConditions(summoned);
                solver.SetTriggers(summoned);
                break;

            default:
                player.board.AddCard(summoned);
                EnterPlay(solver, player, summoned, GameZonesEnum.Board);
                break;
        }
    }

    static void EnterPlay(EffectSolver solver, PlayerInfo player, RuntimeCard summoned, GameZonesEnum zone) =>
        solver.MoveCard(player.photonID, summoned, zone, zone, null);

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
                    new StatModifier(value.Value, duration, 0, false), invokeUpdate: true);
        }
    }
}
