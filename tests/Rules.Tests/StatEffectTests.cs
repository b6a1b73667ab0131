using static Korvu.AbilityEffect;
using static Korvu.Records.GameEnums.AbilityKeywords;
using static Korvu.Rules.Simulation.GeneratedCards;

namespace Korvu.Rules.Tests;

public class StatEffectTests
{
    readonly Battle battle = new();

    [Theory]
    [InlineData(-2, false, 3, 28)]
    [InlineData(-2, true, 2, 27)]
    [InlineData(2, true, 7, 30)]
    public void Mastery_adds_1_to_the_damage_of_a_spell_but_not_to_its_healing(
        int lifeChange, bool hasMastery, int expectedFighterLife, int expectedHeroLife)
    {
        if (hasMastery) battle.PlayFighter(battle.Player, attack: 1, life: 1, CardPassivesEnum.Mastery);
        var fighter = battle.PlayFighter(battle.Opponent, attack: 1, life: 5);
        battle.PlaySpell(battle.Player, ChangeStats, EffectTarget.All_Enemy, (Life, lifeChange));
        Assert.Equal((expectedFighterLife, expectedHeroLife), (fighter.Life(), battle.Opponent.Life()));
    }

    [Fact]
    public void Mastery_does_not_increase_delayed_damage()
    {
        battle.PlayFighter(battle.Player, attack: 1, life: 1, CardPassivesEnum.Mastery);
        var fighter = battle.PlayFighter(battle.Opponent, attack: 1, life: 5);
        battle.PlaySpell(battle.Player, ChangeStats, EffectTarget.All_Enemy, (Life, -2), (Delay, 1));
        Assert.Equal((5, 30), (fighter.Life(), battle.Opponent.Life()));
        battle.EndTurns(1);
        Assert.Equal((3, 28), (fighter.Life(), battle.Opponent.Life()));
    }

    [Fact]
    public void Healing_a_hero_with_full_Life_does_not_reduce_later_damage()
    {
        battle.PlaySpell(battle.Player, ChangeStats, EffectTarget.Hero_Player, (Life, 3));
        battle.PlaySpell(battle.Opponent, ChangeStats, EffectTarget.All_Enemy, (Life, -2));
        Assert.Equal(28, battle.Player.Life());
    }

    [Fact]
    public void A_weapon_bonus_creates_a_missing_weapon_and_improves_an_existing_one()
    {
        // The bonus gives this weapon to a hero who has none.
        battle.DefineCard(new PlayfabCardData
        {
            currentId = EquiptOrBuffWeapon.BarePawsCardId,
            cardTypeId = (int)CardTypesEnum.Weapon,
            stats = Stats(attack: 0, life: 2),
        });
        var fighter = battle.Play(battle.Player, battle.DefineFighter(attack: 1, life: 1,
            Ability(TriggerTypes.OnPowercast, ChangeStats, EffectTarget.Hero_Player, (Attack, 3), (Durability, 1))));

        battle.Solver.TriggerEffect<OnKorvuPowerActivated>(
            battle.Player, fighter, predicate: _ => true, targetInfo: null);
        battle.RunDelayedActions();
        Assert.Equal("3/2", battle.Player.Cards(GameZonesEnum.Weapon).Single().AttackAndLife());

        battle.Solver.TriggerEffect<OnKorvuPowerActivated>(
            battle.Player, fighter, predicate: _ => true, targetInfo: null);
        Assert.Equal("6/3", battle.Player.Cards(GameZonesEnum.Weapon).Single().AttackAndLife());
    }

    [Fact]
    public void Split_damage_does_not_hit_dead_fighters()
    {
        RuntimeCard[] targets =
        [
            battle.PlayFighter(battle.Opponent, attack: 1, life: 1),
            battle.PlayFighter(battle.Opponent, attack: 1, life: 2),
        ];
        battle.PlaySpell(battle.Player, ChangeStats, EffectTarget.Card_Enemy_Random_Split, (Life, -3));
        Assert.All(targets, card => Assert.Equal(0, card.Life()));
    }

    [Fact]
    public void A_temporary_bonus_still_expires_if_Attack_and_Life_are_exchanged_meanwhile()
    {
        var card = battle.PlayFighter(battle.Player, attack: 3, life: 5);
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
        var fighter = battle.PlayFighter(battle.Player, attack: 0, life: 5);
        battle.PlaySpell(
            battle.Player, AbilityEffect.SwitchStats, EffectTarget.Card_Player, TargetData.Card(fighter));
        Assert.Contains(fighter, battle.Player.Cards(GameZonesEnum.Graveyard));
    }

    [Fact]
    public void An_aura_strengthens_earlier_and_later_fighters_until_its_card_dies()
    {
        var earlierFighter = battle.PlayFighter(battle.Player, attack: 1, life: 1);
        var alpha = battle.PlayFighter(battle.Player, attack: 1, life: 1, CardPassivesEnum.Alpha);
        var laterFighter = battle.PlayFighter(battle.Player, attack: 1, life: 1);
        Assert.Equal(["2/2", "1/1", "2/2"],
            battle.Player.Cards(GameZonesEnum.Board).Select(card => card.AttackAndLife()));

        // The bonus must also end for a fighter whose Attack and Life were exchanged.
        battle.PlaySpell(
            battle.Player, AbilityEffect.SwitchStats, EffectTarget.Card_Player, TargetData.Card(laterFighter));
        battle.PlaySpell(battle.Player, DestroyTarget, EffectTarget.Card_Player, TargetData.Card(alpha));
        Assert.Equal(["1/1", "1/1"], new[] { earlierFighter, laterFighter }.Select(card => card.AttackAndLife()));
    }

    [Fact]
    public void An_aura_removes_only_its_own_bonus()
    {
        var ally = battle.PlayFighter(battle.Player, attack: 1, life: 1);
        var alpha = battle.PlayFighter(battle.Player, attack: 1, life: 1, CardPassivesEnum.Alpha);
        var attack = ally.attack;
        attack.ClearModifiers();
        var newModifier = new StatModifier(value: 3, duration: StatModifier.PERMANENT, delay: 0, fromAura: false);
        // ClearModifiers restarts the ids at 0, so AddModifier reuses the id that the aura's modifier had.
        attack.AddModifier(newModifier, invokeUpdate: true);
        battle.PlaySpell(battle.Player, DestroyTarget, EffectTarget.Card_Player, TargetData.Card(alpha));
        Assert.Equal("4/1", ally.AttackAndLife());
    }

    [Fact]
    public void The_keyword_Beta_strengthens_only_current_neighbours()
    {
        var first = battle.PlayFighter(battle.Player, attack: 1, life: 1);
        var second = battle.PlayFighter(battle.Player, attack: 1, life: 1);
        var beta = battle.PlayFighter(battle.Player, attack: 1, life: 1, CardPassivesEnum.Beta);
        var last = battle.PlayFighter(battle.Player, attack: 1, life: 1);
        Assert.Equal(["1/1", "2/2", "1/1", "2/2"],
            new[] { first, second, beta, last }.Select(card => card.AttackAndLife()));
        battle.PlaySpell(battle.Player, DestroyTarget, EffectTarget.Card_Player, TargetData.Card(second));
        Assert.Equal(["2/2", "2/2"], new[] { first, last }.Select(card => card.AttackAndLife()));
    }

    [Fact]
    public void A_card_that_dies_before_its_abilities_fire_has_no_aura()
    {
        var ally = battle.PlayFighter(battle.Player, attack: 1, life: 1);
        var alphaId = new CardID(battle.DefineFighter(attack: 1, life: 1, CardPassivesEnum.Alpha), _isGold: false);
        var alpha = battle.Player.CreateRuntimeCard(alphaId)!;
        battle.Solver.MoveCard(
            battle.Player.photonID, alpha, GameZonesEnum.Hand, GameZonesEnum.Board, targetInfo: null);
        alpha.life.baseValue = 0;
        battle.RunDelayedActions();
        Assert.Equal("1/1", ally.AttackAndLife());
    }

    [Theory]
    [InlineData("Dozivado Zovozidor", true)]
    [InlineData("dozivado zovozidor", false)]
    public void Only_the_card_named_Dozivado_Zovozidor_makes_its_neighbours_guardians(
        string cardName, bool isNeighbourGuardian)
    {
        const int cardId = 7;
        battle.DefineCard(new PlayfabCardData
        {
            currentId = cardId, stats = Stats(attack: 1, life: 1),
            // The rules look for the name only if the card has an aura, such as this one.
            abilityData = [Ability(TriggerTypes.WhileActive, ChangeStats, EffectTarget.Card_Player_All, (Attack, 1))],
        }, new LocalCardData { name = cardName });
        var neighbour = battle.PlayFighter(battle.Player, attack: 1, life: 1);
        battle.Play(battle.Player, cardId);
        Assert.Equal(isNeighbourGuardian, neighbour.HasKeyword(CardPassivesEnum.Guardian));
    }
}
