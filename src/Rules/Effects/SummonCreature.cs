namespace Korvu;

/// <summary>
/// Creates new cards and puts them into play: fighters on the board, weapons in a hero's weapon zone.
/// </summary>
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
            for (var left = abilityData.Get(AbilityKeywords.Amount, 1); left > 0; left--)
            {
                var summoned = player.CreateRuntimeCard(cardId)!;
                // A summoned card belongs to the same set as the card that summons it.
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
                Buff(summoned, ability);
                // EnterPlay removes the hero's previous weapon.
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

    static void Buff(RuntimeCard weapon, RuntimeAbility ability)
    {
        var duration = ability.Get(AbilityKeywords.Duration, StatModifier.PERMANENT);
        weapon.weapon_isTurnBuff = duration == 1;
        Add(CardStatsEnum.Attack, ability.Get(AbilityKeywords.Attack));
        Add(CardStatsEnum.Life, ability.Get(AbilityKeywords.Life));

        void Add(CardStatsEnum stat, int? value)
        {
            if (value != null)
                weapon.namedStats[stat].AddModifier(
                    new StatModifier(value.Value, duration, 0, false), invokeUpdate: true);
        }
    }
}
