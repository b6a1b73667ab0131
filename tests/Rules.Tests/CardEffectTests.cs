using static Korvu.AbilityEffect;
using static Korvu.Records.GameEnums.AbilityKeywords;
using static Korvu.Records.GameEnums.CardPassivesEnum;
using static Korvu.Rules.Simulation.GeneratedCards;

namespace Korvu.Rules.Tests;

public class CardEffectTests
{
    readonly Battle battle = new();

    [Fact]
    public void Summoning_stops_when_the_board_is_full()
    {
        var summonedCardId = battle.DefineFighter(
            1, 1, Ability(TriggerTypes.OnPlay, ChangeStats, EffectTarget.Hero_Enemy, (Life, -1)));
        battle.PlaySpell(battle.Player, SummonCard, EffectTarget.Hero_Player,
            (AbilityKeywords.CardID, summonedCardId), (Amount, 9));
        Assert.Equal((7, 23), (battle.Player.Cards(GameZonesEnum.Board).Count, battle.Opponent.Life()));
        Assert.Equal(8, battle.Player.cardsPlayedThisTurn);
    }

    [Fact]
    public void Only_fighters_need_room_on_the_board()
    {
        battle.PlaySpell(battle.Player, SummonCard, EffectTarget.Hero_Player,
            (AbilityKeywords.CardID, battle.DefineFighter(1, 1)), (Amount, 7));
        var fighter = battle.PlayFighter(battle.Player, 1, 1);
        Assert.Equal([fighter], battle.Player.Cards(GameZonesEnum.Hand));
        battle.PlaySpell(battle.Player, ChangeStats, EffectTarget.Hero_Enemy, (Life, -1));
        var weapon = battle.Play(battle.Player, battle.DefineCard(CardTypesEnum.Weapon, 1, 1));
        Assert.Equal(29, battle.Opponent.Life());
        Assert.Equal([weapon], battle.Player.Cards(GameZonesEnum.Weapon));
    }

    [Fact]
    public void An_equipped_weapon_replaces_the_old_one_and_keeps_its_bonus_for_one_turn()
    {
        battle.Play(battle.Player, battle.DefineCard(CardTypesEnum.Weapon, 1, 1));
        var bladeId = battle.DefineCard(CardTypesEnum.Weapon, 2, 2);
        for (var i = 0; i < 2; i++)
        {
            battle.PlaySpell(battle.Player, Equip, EffectTarget.Hero_Player,
                (AbilityKeywords.CardID, bladeId), (Attack, 1),
                (Duration, 1));
            var weapon = battle.Player.Cards(GameZonesEnum.Weapon).Single();
            Assert.Equal((bladeId, "3/2", true), (weapon.cardId.id, weapon.AttackAndLife(), weapon.weapon_isTurnBuff));
        }
        battle.EndTurns(1);
        Assert.Equal("2/2", battle.Player.Cards(GameZonesEnum.Weapon).Single().AttackAndLife());
    }

    [Fact]
    public void Unknown_cards_are_skipped()
    {
        battle.PlaySpell(battle.Player, SummonCard, EffectTarget.Hero_Player, (AbilityKeywords.CardID, 9999));
        battle.PlaySpell(battle.Player, AbilityEffect.AddCardToHand, EffectTarget.Hero_Player,
            (AbilityKeywords.CardID, 9999));
        Assert.Equal(["Could not summon Card 9999", "Could not add Card 9999 to a hand"], battle.Log);
    }

    /// <summary>
    /// A delay of 2 lasts for two turns, or for three if the card is played in the opponent's turn.
    /// </summary>
    [Theory]
    [InlineData(true, 2)]
    [InlineData(false, 3)]
    public void Cards_for_the_hand_arrive_after_their_delay(bool isOwnTurn, int turnCount)
    {
        if (!isOwnTurn) battle.State.currentPlayer = battle.Opponent;
        battle.PlaySpell(battle.Player, AbilityEffect.AddCardToHand, EffectTarget.Hero_Player,
            (AbilityKeywords.CardID, battle.DefineFighter(1, 1)), (Delay, 2));
        battle.EndTurns(turnCount - 1);
        Assert.Empty(battle.Player.Cards(GameZonesEnum.Hand));
        battle.EndTurns(1);
        Assert.Single(battle.Player.Cards(GameZonesEnum.Hand));
    }

    [Fact]
    public void A_discarded_card_moves_to_the_graveyard()
    {
        var hand = battle.Opponent.hand;
        for (var i = 0; i < 3; i++)
            hand.AddCard(battle.Opponent.CreateRuntimeCard(new CardID(battle.DefineFighter(1, 1), false))!);
        battle.PlaySpell(battle.Player, AbilityEffect.DiscardCard, EffectTarget.Hero_Enemy, (Amount, 2));
        Assert.Equal((1, 1, 2),
            (hand.numCards, hand.cards.Count, battle.Opponent.Cards(GameZonesEnum.Graveyard).Count));
    }

    [Fact]
    public void A_fighter_copies_the_stats_and_keywords_of_an_enemy()
    {
        var original = battle.PlayFighter(battle.Opponent, 4, 6, Block);
        battle.PlaySpell(battle.Player, ChangeStats, EffectTarget.Card_Enemy, TargetData.Card(original), (Attack, 1));
        original.AddKeyword((int)CardPassivesEnum.Stun, 2, true, 0);
        battle.EndTurns(1);
        var copyAbility = Ability(TriggerTypes.OnPlay, AbilityEffect.Copy, EffectTarget.Card_Enemy,
            (Attack, 0), (Life, 0), (AbilityKeywords.Passive, 0));
        var copyingFighter = battle.Play(battle.Player, battle.DefineFighter(1, 1, Alpha, copyAbility),
            TargetData.Card(original));
        Assert.Equal("5/6", copyingFighter.AttackAndLife());
        // The copied Block and Stun replace the fighter's own Alpha, but not its Sleep.
        Assert.Equal([((int)CardPassivesEnum.Sleep, 1), ((int)Block, 0), ((int)CardPassivesEnum.Stun, 1)],
            copyingFighter.keywords.Select(keyword => (keyword.passiveId, keyword.duration)));
        Assert.Null(copyingFighter.AlphaAbility);
    }

    [Fact]
    public void A_stolen_weapon_attacks_and_breaks_for_its_new_owner()
    {
        battle.Play(battle.Opponent, battle.DefineCard(CardTypesEnum.Weapon, 3, 1));
        battle.Play(battle.Player, battle.DefineFighter(
            1, 1, Ability(TriggerTypes.OnPlay, AbilityEffect.StealWeapon, EffectTarget.Hero_Enemy)));
        Assert.Empty(battle.Opponent.Cards(GameZonesEnum.Weapon));
        Assert.Equal(battle.Player, battle.Player.Cards(GameZonesEnum.Weapon).Single().ownerPlayer);

        battle.Solver.FightPlayer(battle.Player.photonID, -1);
        Assert.Equal(27, battle.Opponent.Life());
        Assert.Empty(battle.Player.Cards(GameZonesEnum.Weapon));
    }

    [Fact]
    public void A_weapon_that_arrives_without_life_breaks()
    {
        var bladeId = battle.DefineCard(CardTypesEnum.Weapon, 3, 2);
        var damagedWeapon = battle.Play(battle.Opponent, bladeId);
        damagedWeapon.life.AddModifier(new StatModifier(2, StatModifier.PERMANENT, 0, false), true);
        damagedWeapon.life.baseValue -= 3;
        // When the weapon is stolen, it loses the bonus that kept its life above 0.
        battle.Play(battle.Player, battle.DefineFighter(
            1, 1, Ability(TriggerTypes.OnPlay, AbilityEffect.StealWeapon, EffectTarget.Hero_Enemy)));
        // The new weapon gets a penalty that is greater than its life.
        battle.PlaySpell(battle.Player, Equip, EffectTarget.Hero_Enemy, (AbilityKeywords.CardID, bladeId), (Life, -5));
        Assert.Empty(battle.Player.Cards(GameZonesEnum.Weapon));
        Assert.Empty(battle.Opponent.Cards(GameZonesEnum.Weapon));
    }
}
