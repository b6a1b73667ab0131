using static Korvu.AbilityEffect;
using static Korvu.Records.GameEnums.AbilityKeywords;
using static Korvu.Records.GameEnums.CardPassivesEnum;
using static Korvu.Rules.Simulation.GeneratedCards;

namespace Korvu.Rules.Tests;

public class CardEffectTests
{
    readonly Battle battle = new();

    [Fact]
    public void Summons_fill_the_board_and_no_more()
    {
        var token = battle.Fighter(
            1, 1, Ability(TriggerTypes.OnPlay, ChangeStats, EffectTarget.Hero_Enemy, (Life, -1)));
        battle.Cast(battle.Us, SummonCard, EffectTarget.Hero_Player, (AbilityKeywords.CardID, token), (Amount, 9));
        Assert.Equal((7, 23), (battle.Us.Cards(GameZonesEnum.Board).Count, battle.Them.Life()));
        Assert.Equal(8, battle.Us.cardsPlayedThisTurn);

        // The board is full. A fighter stays in the hand, but a spell and a weapon can be played.
        var fighter = battle.Put(battle.Us, 1, 1);
        Assert.Equal([fighter], battle.Us.Cards(GameZonesEnum.Hand));
        battle.Cast(battle.Us, ChangeStats, EffectTarget.Hero_Enemy, (Life, -1));
        var weapon = battle.Play(battle.Us, battle.Define(CardTypesEnum.Weapon, 1, 1));
        Assert.Equal(22, battle.Them.Life());
        Assert.Equal([weapon], battle.Us.Cards(GameZonesEnum.Weapon));
    }

    [Fact]
    public void A_summoned_weapon_replaces_the_old_one()
    {
        battle.Play(battle.Us, battle.Define(CardTypesEnum.Weapon, 1, 1));
        var blade = battle.Define(CardTypesEnum.Weapon, 2, 2);
        for (var i = 0; i < 2; i++)
        {
            battle.Cast(battle.Us, Equip, EffectTarget.Hero_Player, (AbilityKeywords.CardID, blade), (Attack, 1),
                (Duration, 1));
            var weapon = battle.Us.Cards(GameZonesEnum.Weapon).Single();
            Assert.Equal((blade, "3/2", true), (weapon.cardId.id, weapon.Numbers(), weapon.weapon_isTurnBuff));
        }
        battle.EndTurns(1);
        Assert.Equal("2/2", battle.Us.Cards(GameZonesEnum.Weapon).Single().Numbers());
    }

    [Fact]
    public void Unknown_cards_are_skipped()
    {
        battle.Cast(battle.Us, SummonCard, EffectTarget.Hero_Player, (AbilityKeywords.CardID, 9999));
        battle.Cast(battle.Us, AbilityEffect.AddCardToHand, EffectTarget.Hero_Player, (AbilityKeywords.CardID, 9999));
        Assert.Equal(["Could not summon Card 9999", "Could not add Card 9999 to a hand"], battle.Log);
    }

    /// <summary>The delay is counted in ends of turns. In the opponent's turn, it is one longer.</summary>
    [Theory]
    [InlineData(true, 2)]
    [InlineData(false, 3)]
    public void Cards_for_the_hand_arrive_after_their_delay(bool isOwnTurn, int turnEnds)
    {
        if (!isOwnTurn) battle.State.currentPlayer = battle.Them;
        battle.Cast(battle.Us, AbilityEffect.AddCardToHand, EffectTarget.Hero_Player,
            (AbilityKeywords.CardID, battle.Fighter(1, 1)), (Delay, 2));
        battle.EndTurns(turnEnds - 1);
        Assert.Empty(battle.Us.Cards(GameZonesEnum.Hand));
        battle.EndTurns(1);
        Assert.Single(battle.Us.Cards(GameZonesEnum.Hand));
    }

    [Fact]
    public void A_discarded_card_lies_in_the_graveyard()
    {
        var hand = battle.Them.hand;
        for (var i = 0; i < 3; i++)
            hand.AddCard(battle.Them.CreateRuntimeCard(new CardID(battle.Fighter(1, 1), false))!);
        battle.Cast(battle.Us, AbilityEffect.DiscardCard, EffectTarget.Hero_Enemy, (Amount, 2));
        Assert.Equal((1, 1, 2), (hand.numCards, hand.cards.Count, battle.Them.Cards(GameZonesEnum.Graveyard).Count));
    }

    [Fact]
    public void A_copy_takes_numbers_and_keywords_but_no_stun_for_good()
    {
        var model = battle.Put(battle.Them, 4, 6, Block);
        battle.Cast(battle.Us, ChangeStats, EffectTarget.Card_Enemy, TargetData.Card(model), (Attack, 1));
        model.AddKeyword((int)CardPassivesEnum.Stun, 2, true, 0);
        battle.EndTurns(1);
        var copying = Ability(TriggerTypes.OnPlay, AbilityEffect.Copy, EffectTarget.Card_Enemy,
            (Attack, 0), (Life, 0), (AbilityKeywords.Passive, 0));
        var copy = battle.Play(battle.Us, battle.Fighter(1, 1, Alpha, copying), TargetData.Card(model));
        Assert.Equal("5/6", copy.Numbers());
        Assert.Equal([((int)CardPassivesEnum.Sleep, 1), ((int)Block, 0), ((int)CardPassivesEnum.Stun, 1)],
            copy.keywords.Select(keyword => (keyword.passiveId, keyword.duration)));
        Assert.Null(copy.AlphaAbility);
    }

    [Fact]
    public void A_stolen_weapon_fights_and_breaks_for_the_thief()
    {
        battle.Play(battle.Them, battle.Define(CardTypesEnum.Weapon, 3, 1));
        battle.Play(battle.Us, battle.Fighter(
            1, 1, Ability(TriggerTypes.OnPlay, AbilityEffect.StealWeapon, EffectTarget.Hero_Enemy)));
        Assert.Empty(battle.Them.Cards(GameZonesEnum.Weapon));
        Assert.Equal(battle.Us, battle.Us.Cards(GameZonesEnum.Weapon).Single().ownerPlayer);

        battle.Solver.FightPlayer(battle.Us.photonID, -1);
        Assert.Equal(27, battle.Them.Life());
        Assert.Empty(battle.Us.Cards(GameZonesEnum.Weapon));
    }

    /// <summary>
    /// The stolen weapon loses the bonus that kept it whole. The summoned one arrives with a loss that destroys it.
    /// </summary>
    [Fact]
    public void A_weapon_that_arrives_worn_out_breaks()
    {
        var blade = battle.Define(CardTypesEnum.Weapon, 3, 2);
        var worn = battle.Play(battle.Them, blade);
        worn.life.AddModifier(new StatModifier(2, StatModifier.PERMANENT, 0, false), true);
        worn.life.baseValue -= 3;
        battle.Play(battle.Us, battle.Fighter(
            1, 1, Ability(TriggerTypes.OnPlay, AbilityEffect.StealWeapon, EffectTarget.Hero_Enemy)));
        battle.Cast(battle.Us, Equip, EffectTarget.Hero_Enemy, (AbilityKeywords.CardID, blade), (Life, -5));
        Assert.Empty(battle.Us.Cards(GameZonesEnum.Weapon));
        Assert.Empty(battle.Them.Cards(GameZonesEnum.Weapon));
    }
}
