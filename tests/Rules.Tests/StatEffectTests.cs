using static Korvu.AbilityEffect;
using static Korvu.Records.GameEnums.AbilityKeywords;
using static Korvu.Rules.Simulation.GeneratedCards;

namespace Korvu.Rules.Tests;

public class StatEffectTests
{
    readonly Battle battle = new();

    /// <summary>A spell hits a fighter with 5 Life and his hero, with and without Mastery.</summary>
    [Theory]
    [InlineData(-2, 0, false, 3, 28)]
    [InlineData(-2, 0, true, 2, 27)]
    [InlineData(-2, 1, true, 5, 30)]
    [InlineData(2, 0, true, 7, 30)]
    public void A_change_of_Life_damages_heals_or_is_delayed(int life, int delay, bool hasMastery,
        int cardLife, int heroLife)
    {
        if (hasMastery) battle.Put(battle.Us, 1, 1, CardPassivesEnum.Mastery);
        var target = battle.Put(battle.Them, 1, 5);
        (AbilityKeywords, int)[] values = delay == 0 ? [(Life, life)] : [(Life, life), (Delay, delay)];
        battle.Cast(battle.Us, ChangeStats, EffectTarget.All_Enemy, values);
        Assert.Equal((cardLife, heroLife), (target.Life(), battle.Them.Life()));

        battle.EndTurns(delay);
        if (delay > 0) Assert.Equal((3, 28), (target.Life(), battle.Them.Life()));
    }

    [Fact]
    public void Healing_a_hero_with_full_Life_does_not_absorb_later_damage()
    {
        battle.Cast(battle.Us, ChangeStats, EffectTarget.Hero_Player, (Life, 3));
        battle.Cast(battle.Them, ChangeStats, EffectTarget.All_Enemy, (Life, -2));
        Assert.Equal(28, battle.Us.Life());
    }

    [Fact]
    public void An_unarmed_hero_gets_a_weapon_and_an_armed_one_a_better_one()
    {
        battle.Define(new PlayfabCardData
        {
            currentId = 548, cardTypeId = (int)CardTypesEnum.Weapon,
            stats = Stats(0, 2)
        });
        var card = battle.Play(battle.Us, battle.Define(CardTypesEnum.Fighter, 1, 1,
            Ability(TriggerTypes.OnPowercast, ChangeStats, EffectTarget.Hero_Player, (Attack, 3), (Durability, 1))));

        battle.Solver.TriggerEffect<OnKorvuPowerActivated>(battle.Us, card, _ => true, null);
        battle.Settle();
        Assert.Equal("3/2", battle.Us.Cards(GameZonesEnum.Weapon).Single().Numbers());

        battle.Solver.TriggerEffect<OnKorvuPowerActivated>(battle.Us, card, _ => true, null);
        Assert.Equal("6/3", battle.Us.Cards(GameZonesEnum.Weapon).Single().Numbers());
    }

    [Fact]
    public void Split_damage_does_not_hit_dead_fighters()
    {
        RuntimeCard[] targets = [battle.Put(battle.Them, 1, 1), battle.Put(battle.Them, 1, 2)];
        battle.Cast(battle.Us, ChangeStats, EffectTarget.Card_Enemy_Random_Split, (Life, -3));
        Assert.All(targets, card => Assert.Equal(0, card.Life()));
    }

    [Fact]
    public void Exchanged_numbers_keep_their_modifiers()
    {
        var card = battle.Put(battle.Us, 3, 5);
        battle.Cast(battle.Us, ChangeStats, EffectTarget.Card_Player, TargetData.Card(card),
            (Attack, 2), (Duration, 2));
        battle.Cast(battle.Us, AbilityEffect.SwitchStats, EffectTarget.Card_Player, TargetData.Card(card));
        Assert.Equal("5/5", card.Numbers());
        battle.EndTurns(2);
        Assert.Equal("5/3", card.Numbers());

        var harmless = battle.Put(battle.Us, 0, 5);
        battle.Cast(battle.Us, AbilityEffect.SwitchStats, EffectTarget.Card_Player, TargetData.Card(harmless));
        Assert.Contains(harmless, battle.Us.Cards(GameZonesEnum.Graveyard));
    }

    [Fact]
    public void An_aura_follows_the_board_and_ends_with_its_card()
    {
        var first = battle.Put(battle.Us, 1, 1);
        var alpha = battle.Put(battle.Us, 1, 1, CardPassivesEnum.Alpha);
        var later = battle.Put(battle.Us, 1, 1);
        Assert.Equal(["2/2", "1/1", "2/2"], battle.Us.Cards(GameZonesEnum.Board).Select(card => card.Numbers()));

        battle.Cast(battle.Us, AbilityEffect.SwitchStats, EffectTarget.Card_Player, TargetData.Card(later));
        battle.Cast(battle.Us, DestroyTarget, EffectTarget.Card_Player, TargetData.Card(alpha));
        Assert.Equal(["1/1", "1/1"], new[] { first, later }.Select(card => card.Numbers()));
    }

    /// <summary>The modifier of the aura is gone already, and another one has its id.</summary>
    [Fact]
    public void An_aura_removes_only_its_own_bonus()
    {
        var friend = battle.Put(battle.Us, 1, 1);
        var alpha = battle.Put(battle.Us, 1, 1, CardPassivesEnum.Alpha);
        var attack = friend.attack;
        attack.ClearModifiers();
        attack.AddModifier(new StatModifier(3, 0, 0, false), true);
        battle.Cast(battle.Us, DestroyTarget, EffectTarget.Card_Player, TargetData.Card(alpha));
        Assert.Equal("4/1", friend.Numbers());
    }

    [Fact]
    public void The_beta_bonus_follows_the_neighbours()
    {
        var cards = Enumerable.Range(0, 2).Select(_ => battle.Put(battle.Us, 1, 1)).ToList();
        cards.Add(battle.Put(battle.Us, 1, 1, CardPassivesEnum.Beta));
        cards.Insert(0, battle.Put(battle.Us, 1, 1));
        Assert.Equal(["2/2", "1/1", "2/2", "1/1"], cards.Select(card => card.Numbers()));
        battle.Cast(battle.Us, DestroyTarget, EffectTarget.Card_Player, TargetData.Card(cards[2]));
        Assert.Equal(["2/2", "2/2"], new[] { cards[0], cards[1] }.Select(card => card.Numbers()));
    }

    /// <summary>The card dies between being played and the moment when its abilities fire.</summary>
    [Fact]
    public void A_dead_card_casts_no_aura()
    {
        var friend = battle.Put(battle.Us, 1, 1);
        var alpha = battle.Us.CreateRuntimeCard(new CardID(battle.Fighter(1, 1, CardPassivesEnum.Alpha), false))!;
        battle.Solver.MoveCard(battle.Us.photonID, alpha, GameZonesEnum.Hand, GameZonesEnum.Board, null);
        alpha.life.baseValue = 0;
        battle.Settle();
        Assert.Equal("1/1", friend.Numbers());
    }

    [Theory]
    [InlineData("Dozivado Zovozidor", true)]
    [InlineData("dozivado zovozidor", false)]
    public void Neighbours_can_become_guardians(string name, bool guards)
    {
        battle.Define(new PlayfabCardData
        {
            currentId = 7, stats = Stats(1, 1),
            abilityData = [Ability(TriggerTypes.WhileActive, ChangeStats, EffectTarget.Card_Player_All, (Attack, 1))],
        }, new LocalCardData { name = name });
        var neighbour = battle.Put(battle.Us, 1, 1);
        battle.Play(battle.Us, 7);
        Assert.Equal(guards, neighbour.HasKeyword(CardPassivesEnum.Guardian));
    }
}
