namespace Korvu;

/// <summary>Makes new cards and puts them into play: fighters on the board, weapons into the hands of a hero.</summary>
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
                // It counts as a card of the same set as the card that summons it.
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
                if (player.board.AddCardCreatedByEffect(summoned)) Enter(solver, player, summoned, GameZonesEnum.Board);
                break;

            case CardTypesEnum.Weapon:
                Buff(summoned, ability);
                // The move removes the weapon that the hero had.
                player.weapons.AddCardCreatedByEffect(summoned);
                Enter(solver, player, summoned, GameZonesEnum.Weapon);
                solver.SetDestroyConditions(summoned);
                solver.SetTriggers(summoned);
                break;

            default:
                player.board.AddCard(summoned);
                Enter(solver, player, summoned, GameZonesEnum.Board);
                break;
        }
    }

    static void Enter(EffectSolver solver, PlayerInfo player, RuntimeCard summoned, GameZonesEnum zone) =>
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
                weapon.namedStats[stat].AddModifier(new StatModifier(
                    value.Value, duration, 0, false), invokeUpdate: true);
        }
    }
}
