using static Korvu.Records.GameEnums.CardPassivesEnum;
using static Korvu.Rules.Simulation.GeneratedCards;

namespace Korvu.Rules.Tests;

public class RulebookTests
{
    readonly Battle battle = new();

    /// <summary>
    /// A fighter wants to attack an enemy fighter or the enemy hero. The refusals are null if the attack is allowed.
    /// </summary>
    [Theory]
    [InlineData(null, null, null, null)]
    [InlineData(Guardian, null, null, RefusalReason.GuardianFirst)]
    [InlineData(Stealth, null, RefusalReason.Hidden, null)]
    [InlineData(null, Eager, null, RefusalReason.EagerCannotHitHero)]
    [InlineData(null, Sleep, RefusalReason.CannotActYet, RefusalReason.CannotActYet)]
    public void Keywords_restrict_attacks(
        CardPassivesEnum? defenderKeyword, CardPassivesEnum? attackerKeyword,
        RefusalReason? fighterRefusal, RefusalReason? heroRefusal)
    {
        var defender = battle.PlayFighter(battle.Opponent, 1, 9, defenderKeyword is null ? [] : [defenderKeyword]);
        var attacker = battle.PlayFighter(battle.Player, 1, 9, attackerKeyword is null ? [] : [attackerKeyword]);
        // New fighters are asleep until the player's next turn. Only Eager ones can attack at once.
        if (attackerKeyword is null)
            battle.EndTurns(2);
        Assert.Equal(fighterRefusal, Rulebook.FindAttackRefusal(battle.State, attacker, defender));
        Assert.Equal(heroRefusal, Rulebook.FindAttackRefusal(battle.State, attacker, null));
    }

    [Fact]
    public void A_speedy_fighter_attacks_twice_a_turn()
    {
        var attacker = battle.PlayFighter(battle.Player, 1, 9, Speedy);
        battle.EndTurns(2);
        for (var i = 0; i < 2; i++)
        {
            Assert.Null(Rulebook.FindAttackRefusal(attacker));
            battle.Solver.FightPlayer(battle.Player.photonID, attacker.instanceId);
        }
        Assert.Equal(RefusalReason.CannotActYet, Rulebook.FindAttackRefusal(attacker));
        battle.Solver.OnTurnStarted(battle.Player.photonID);
        Assert.Null(Rulebook.FindAttackRefusal(attacker));
    }

    [Fact]
    public void A_full_board_prevents_fighters_but_not_spells_that_summon_them()
    {
        while (battle.Player.board.HasRoom)
            battle.PlayFighter(battle.Player, 1, 1);
        var summon = Ability(TriggerTypes.OnPlay, AbilityEffect.SummonCard, EffectTarget.Hero_Player);
        Assert.Equal(RefusalReason.BoardFull, FindPlayRefusal(battle.DefineFighter(1, 1)));
        Assert.Null(FindPlayRefusal(battle.DefineCard(CardTypesEnum.Spell, 0, 0, summon)));
    }

    /// <summary>
    /// The only fighter on the board is an enemy with Stealth. Only abilities that affect all enemy fighters or random
    /// enemy fighters reach it.
    /// </summary>
    [Theory]
    [InlineData(EffectTarget.Card_Enemy, RefusalReason.NoTarget)]
    [InlineData(EffectTarget.Card_Enemy_All, null)]
    [InlineData(EffectTarget.Card_Enemy_Random_Split, null)]
    [InlineData(EffectTarget.Card_Everyone, RefusalReason.NoTarget)]
    [InlineData(EffectTarget.Card_Everyone_Random_Split, RefusalReason.NoTarget)]
    public void A_spell_without_a_target_cannot_be_played(EffectTarget targetKind, RefusalReason? expected)
    {
        battle.PlayFighter(battle.Opponent, 1, 1, Stealth);
        Assert.Equal(expected, FindPlayRefusal(
            battle.DefineCard(
                CardTypesEnum.Spell, 0, 0, Ability(TriggerTypes.OnPlay, AbilityEffect.Purify, targetKind))));
    }

    RefusalReason? FindPlayRefusal(int cardId) =>
        Rulebook.FindPlayRefusal(battle.State, battle.Player.CreateCardAndAddToHand(new(cardId, false))!);
}
