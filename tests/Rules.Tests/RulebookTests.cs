using static Korvu.Records.GameEnums.CardPassivesEnum;
using static Korvu.Rules.Simulation.GeneratedCards;

namespace Korvu.Rules.Tests;

public class RulebookTests
{
    readonly Battle battle = new();

    /// <summary>Why a fighter may not attack an enemy fighter, and why not the enemy hero.</summary>
    [Theory]
    [InlineData(null, null, null, null)]
    [InlineData(Guardian, null, null, RefusalReason.GuardianFirst)]
    [InlineData(Stealth, null, RefusalReason.Hidden, null)]
    [InlineData(null, Eager, null, RefusalReason.EagerCannotHitHero)]
    [InlineData(null, Sleep, RefusalReason.CannotActYet, RefusalReason.CannotActYet)]
    public void Keywords_keep_attackers_away(
        CardPassivesEnum? defending, CardPassivesEnum? attacking, RefusalReason? fromFighter, RefusalReason? fromHero)
    {
        var defender = battle.Put(battle.Them, 1, 9, defending is { } held ? [held] : []);
        var attacker = battle.Put(battle.Us, 1, 9, attacking is { } own ? [own] : []);
        if (attacking is null)
            battle.EndTurns(2);
        Assert.Equal((fromFighter, fromHero), (Rulebook.CheckAttack(
            battle.State, attacker, defender), Rulebook.CheckAttack(battle.State, attacker, null)));
    }

    [Fact]
    public void A_speedy_fighter_attacks_twice_a_turn()
    {
        var attacker = battle.Put(battle.Us, 1, 9, Speedy);
        battle.EndTurns(2);
        for (var i = 0; i < 2; i++)
        {
            Assert.Null(Rulebook.CheckAttack(attacker));
            battle.Solver.FightPlayer(battle.Us.photonID, attacker.instanceId);
        }
        Assert.Equal(RefusalReason.CannotActYet, Rulebook.CheckAttack(attacker));
        battle.Solver.OnTurnStarted(battle.Us.photonID);
        Assert.Null(Rulebook.CheckAttack(attacker));
    }

    [Fact]
    public void A_full_board_prevents_fighters_but_not_spells_that_summon_them()
    {
        while (battle.Us.board.HasRoom)
            battle.Put(battle.Us, 1, 1);
        var call = Ability(TriggerTypes.OnPlay, AbilityEffect.SummonCard, EffectTarget.Hero_Player);
        Assert.Equal(RefusalReason.BoardFull, WhyNotPlay(battle.Fighter(1, 1)));
        Assert.Null(WhyNotPlay(battle.Define(CardTypesEnum.Spell, 0, 0, call)));
    }

    /// <summary>The only fighter on the board is an enemy with Stealth.</summary>
    [Theory]
    [InlineData(EffectTarget.Card_Enemy, RefusalReason.NoTarget)]
    [InlineData(EffectTarget.Card_Enemy_All, null)]
    [InlineData(EffectTarget.Card_Enemy_Random_Split, null)]
    [InlineData(EffectTarget.Card_Everyone, RefusalReason.NoTarget)]
    [InlineData(EffectTarget.Card_Everyone_Random_Split, RefusalReason.NoTarget)]
    public void A_spell_needs_a_target(EffectTarget kind, RefusalReason? expected)
    {
        battle.Put(battle.Them, 1, 1, Stealth);
        Assert.Equal(expected, WhyNotPlay(
            battle.Define(CardTypesEnum.Spell, 0, 0, Ability(TriggerTypes.OnPlay, AbilityEffect.Purify, kind))));
    }

    RefusalReason? WhyNotPlay(int card) =>
        Rulebook.CheckPlay(battle.State, battle.Us.CreateCardAndAddToHand(new(card, false))!);
}
