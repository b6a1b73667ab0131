using static Korvu.AbilityEffect;
using static Korvu.Records.GameEnums.AbilityKeywords;
using static Korvu.Rules.Simulation.GeneratedCards;

namespace Korvu.Rules.Tests;

public class StatEffectTests
{
    readonly Battle battle = new();

    /// <summary>
    /// A spell changes the Life of the enemy hero and of an enemy fighter that has 5 Life. The keyword Mastery adds 1
    /// to the damage of spells.
    /// </summary>
    [Theory]
    [InlineData(-2, 0, false, 3, 28)]
    [InlineData(-2, 0, true, 2, 27)]
    [InlineData(-2, 1, true, 5, 30)]
    [InlineData(2, 0, true, 7, 30)]
    public void A_spell_changes_Life_at_once_or_after_its_delay(
        int lifeChange, int delay, bool hasMastery, int expectedFighterLife, int expectedHeroLife)
    {
        if (hasMastery) battle.PlayFighter(battle.Player, 1, 1, CardPassivesEnum.Mastery);
        var fighter = battle.PlayFighter(battle.Opponent, 1, 5);
        (AbilityKeywords, int)[] values = delay == 0 ? [(Life, lifeChange)] : [(Life, lifeChange), (Delay, delay)];
        battle.PlaySpell(battle.Player, ChangeStats, EffectTarget.All_Enemy, values);
        Assert.Equal((expectedFighterLife, expectedHeroLife), (fighter.Life(), battle.Opponent.Life()));

        battle.EndTurns(delay);
        // Mastery does not increase delayed damage.
        if (delay > 0) Assert.Equal((3, 28), (fighter.Life(), battle.Opponent.Life()));
    }

    [Fact]
    public void Healing_a_hero_with_full_Life_does_not_absorb_later_damage()
    {
        battle.PlaySpell(battle.Player, ChangeStats, EffectTarget.Hero_Player, (Life, 3));
        battle.PlaySpell(battle.Opponent, ChangeStats, EffectTarget.All_Enemy, (Life, -2));
        Assert.Equal(28, battle.Player.Life());
    }

    [Fact]
    public void A_weapon_bonus_improves_the_heros_weapon_or_gives_him_one()
    {
        battle.DefineCard(new PlayfabCardData
        {
            currentId = EquiptOrBuffWeapon.DefaultWeapon, cardTypeId = (int)CardTypesEnum.Weapon, stats = Stats(0, 2),
        });
        var card = battle.Play(battle.Player, battle.DefineCard(CardTypesEnum.Fighter, 1, 1,
            Ability(TriggerTypes.OnPowercast, ChangeStats, EffectTarget.Hero_Player, (Attack, 3), (Durability, 1))));

        battle.Solver.TriggerEffect<OnKorvuPowerActivated>(battle.Player, card, _ => true, null);
        battle.RunDelayedActions();
        Assert.Equal("3/2", battle.Player.Cards(GameZonesEnum.Weapon).Single().AttackAndLife());

        battle.Solver.TriggerEffect<OnKorvuPowerActivated>(battle.Player, card, _ => true, null);
        Assert.Equal("6/3", battle.Player.Cards(GameZonesEnum.Weapon).Single().AttackAndLife());
    }

    [Fact]
    public void Split_damage_does_not_hit_dead_fighters()
    {
        RuntimeCard[] targets = [battle.PlayFighter(battle.Opponent, 1, 1), battle.PlayFighter(battle.Opponent, 1, 2)];
        battle.PlaySpell(battle.Player, ChangeStats, EffectTarget.Card_Enemy_Random_Split, (Life, -3));
        Assert.All(targets, card => Assert.Equal(0, card.Life()));
    }

    [Fact]
    public void Exchanged_stats_keep_their_modifiers()
    {
        var card = battle.PlayFighter(battle.Player, 3, 5);
        battle.PlaySpell(battle.Player, ChangeStats, EffectTarget.Card_Player, TargetData.Card(card),
            (Attack, 2), (Duration, 2));
        battle.PlaySpell(battle.Player, AbilityEffect.SwitchStats, EffectTarget.Card_Player, TargetData.Card(card));
        Assert.Equal("5/5", card.AttackAndLife());
        battle.EndTurns(2);
        Assert.Equal("5/3", card.AttackAndLife());
    }

    [Fact]
    public void Exchanging_the_stats_of_a_fighter_without_Attack_kills_it()
    {
        var fighter = battle.PlayFighter(battle.Player, 0, 5);
        battle.PlaySpell(
            battle.Player, AbilityEffect.SwitchStats, EffectTarget.Card_Player, TargetData.Card(fighter));
        Assert.Contains(fighter, battle.Player.Cards(GameZonesEnum.Graveyard));
    }

    [Fact]
    public void An_aura_also_strengthens_later_fighters_and_ends_with_its_card()
    {
        var earlierFighter = battle.PlayFighter(battle.Player, 1, 1);
        var alpha = battle.PlayFighter(battle.Player, 1, 1, CardPassivesEnum.Alpha);
        var laterFighter = battle.PlayFighter(battle.Player, 1, 1);
        Assert.Equal(["2/2", "1/1", "2/2"],
            battle.Player.Cards(GameZonesEnum.Board).Select(card => card.AttackAndLife()));

        // The bonus must end even if the stats were exchanged in the meantime.
        battle.PlaySpell(
            battle.Player, AbilityEffect.SwitchStats, EffectTarget.Card_Player, TargetData.Card(laterFighter));
        battle.PlaySpell(battle.Player, DestroyTarget, EffectTarget.Card_Player, TargetData.Card(alpha));
        Assert.Equal(["1/1", "1/1"], new[] { earlierFighter, laterFighter }.Select(card => card.AttackAndLife()));
    }

    /// <summary>Before the aura ends, another modifier takes the place and the id of the aura's modifier.</summary>
    [Fact]
    public void An_aura_removes_only_its_own_bonus()
    {
        var friend = battle.PlayFighter(battle.Player, 1, 1);
        var alpha = battle.PlayFighter(battle.Player, 1, 1, CardPassivesEnum.Alpha);
        var attack = friend.attack;
        attack.ClearModifiers();
        attack.AddModifier(new StatModifier(3, 0, 0, false), true);
        battle.PlaySpell(battle.Player, DestroyTarget, EffectTarget.Card_Player, TargetData.Card(alpha));
        Assert.Equal("4/1", friend.AttackAndLife());
    }

    [Fact]
    public void Beta_strengthens_the_current_neighbours()
    {
        var first = battle.PlayFighter(battle.Player, 1, 1);
        var second = battle.PlayFighter(battle.Player, 1, 1);
        var beta = battle.PlayFighter(battle.Player, 1, 1, CardPassivesEnum.Beta);
        var last = battle.PlayFighter(battle.Player, 1, 1);
        Assert.Equal(["1/1", "2/2", "1/1", "2/2"],
            new[] { first, second, beta, last }.Select(card => card.AttackAndLife()));
        battle.PlaySpell(battle.Player, DestroyTarget, EffectTarget.Card_Player, TargetData.Card(second));
        Assert.Equal(["2/2", "2/2"], new[] { first, last }.Select(card => card.AttackAndLife()));
    }

    /// <summary>The card is played, but dies before its abilities fire.</summary>
    [Fact]
    public void A_dead_card_has_no_aura()
    {
        var friend = battle.PlayFighter(battle.Player, 1, 1);
        var alpha =
            battle.Player.CreateRuntimeCard(new CardID(battle.DefineFighter(1, 1, CardPassivesEnum.Alpha), false))!;
        battle.Solver.MoveCard(battle.Player.photonID, alpha, GameZonesEnum.Hand, GameZonesEnum.Board, null);
        alpha.life.baseValue = 0;
        battle.RunDelayedActions();
        Assert.Equal("1/1", friend.AttackAndLife());
    }

    [Theory]
    [InlineData("Dozivado Zovozidor", true)]
    [InlineData("dozivado zovozidor", false)]
    public void Only_the_card_Dozivado_Zovozidor_makes_its_neighbours_guardians(string name, bool isGuardian)
    {
        battle.DefineCard(new PlayfabCardData
        {
            currentId = 7, stats = Stats(1, 1),
            abilityData = [Ability(TriggerTypes.WhileActive, ChangeStats, EffectTarget.Card_Player_All, (Attack, 1))],
        }, new LocalCardData { name = name });
        var neighbour = battle.PlayFighter(battle.Player, 1, 1);
        battle.Play(battle.Player, 7);
        Assert.Equal(isGuardian, neighbour.HasKeyword(CardPassivesEnum.Guardian));
    }
}
