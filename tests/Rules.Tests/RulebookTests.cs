using static Korvu.Records.GameEnums.CardPassivesEnum;
using static Korvu.Rules.Simulation.GeneratedCards;

namespace Korvu.Rules.Tests;

public class RulebookTests
{
    readonly Battle battle = new();

    [Theory]
    [InlineData(Guardian, null, RefusalReason.GuardianFirst)]
    [InlineData(Stealth, RefusalReason.Hidden, null)]
    public void Guardian_protects_the_hero_and_Stealth_protects_the_fighter_itself(
        CardPassivesEnum keyword, RefusalReason? refusalToAttackFighter, RefusalReason? refusalToAttackHero)
    {
        var defender = battle.PlayFighter(battle.Opponent, attack: 1, life: 9, keyword);
        var attacker = battle.PlayFighter(battle.Player, attack: 1, life: 9);
        battle.EndTurns(2);
        Assert.Equal(refusalToAttackFighter, Rulebook.FindAttackRefusal(battle.State, attacker, defender));
        Assert.Equal(refusalToAttackHero, Rulebook.FindAttackRefusal(battle.State, attacker, defender: null));
    }

    [Theory]
    [InlineData(Sleep, RefusalReason.CannotActThisTurn, RefusalReason.CannotActThisTurn)]
    [InlineData(Eager, null, RefusalReason.EagerCannotHitHero)]
    public void Sleep_prevents_all_attacks_and_Eager_only_those_on_the_hero(
        CardPassivesEnum keyword, RefusalReason? refusalToAttackFighter, RefusalReason? refusalToAttackHero)
    {
        var defender = battle.PlayFighter(battle.Opponent, attack: 1, life: 9);
        var attacker = battle.PlayFighter(battle.Player, attack: 1, life: 9, keyword);
        Assert.Equal(refusalToAttackFighter, Rulebook.FindAttackRefusal(battle.State, attacker, defender));
        Assert.Equal(refusalToAttackHero, Rulebook.FindAttackRefusal(battle.State, attacker, defender: null));
    }

    [Fact]
    public void A_speedy_fighter_can_attack_twice_a_turn()
    {
        var attacker = battle.PlayFighter(battle.Player, attack: 1, life: 9, Speedy);
        battle.EndTurns(2);
        for (var i = 0; i < 2; i++)
        {
            Assert.Null(Rulebook.FindAttackRefusal(attacker));
            battle.Solver.FightPlayer(battle.Player.photonID, attacker.instanceId);
        }
        Assert.Equal(RefusalReason.CannotActThisTurn, Rulebook.FindAttackRefusal(attacker));
        battle.Solver.OnTurnStarted(battle.Player.photonID);
        Assert.Null(Rulebook.FindAttackRefusal(attacker));
    }

    [Fact]
    public void On_a_full_board_a_fighter_cannot_be_played_but_a_summoning_spell_can()
    {
        while (battle.Player.board.HasRoom)
            battle.PlayFighter(battle.Player, attack: 1, life: 1);
        var summonAbility = Ability(TriggerTypes.OnPlay, AbilityEffect.SummonCard, EffectTarget.Hero_Player);
        Assert.Equal(RefusalReason.BoardFull, FindPlayRefusal(battle.DefineFighter(attack: 1, life: 1)));
        Assert.Null(FindPlayRefusal(battle.DefineCard(CardTypesEnum.Spell, attack: 0, life: 0, summonAbility)));
    }

    [Theory]
    [InlineData(EffectTarget.Card_Enemy, RefusalReason.NoTarget)]
    [InlineData(EffectTarget.Card_Enemy_All, null)]
    [InlineData(EffectTarget.Card_Enemy_Random_Split, null)]
    [InlineData(EffectTarget.Card_Everyone, RefusalReason.NoTarget)]
    [InlineData(EffectTarget.Card_Everyone_Random_Split, RefusalReason.NoTarget)]
    public void The_target_kind_decides_whether_a_spell_can_hit_a_lone_enemy_with_Stealth(
        EffectTarget targetKind, RefusalReason? expectedRefusal)
    {
        battle.PlayFighter(battle.Opponent, attack: 1, life: 1, Stealth);
        var ability = Ability(TriggerTypes.OnPlay, AbilityEffect.Purify, targetKind);
        Assert.Equal(expectedRefusal,
            FindPlayRefusal(battle.DefineCard(CardTypesEnum.Spell, attack: 0, life: 0, ability)));
    }

    RefusalReason? FindPlayRefusal(int cardId) =>
        Rulebook.FindPlayRefusal(battle.State, battle.Player.CreateCardAndAddToHand(new(cardId, _isGold: false))!);
}
