/*
 * Tests effects that summon, equip, discard, copy and steal, by playing real cards through Battle
 * and then comparing zones, stats and the log. xUnit creates a new instance for each test case, so
 * every case starts with a fresh match, in which both heroes have 30 life and the player is on
 * turn. Battle runs delayed actions before it returns, so the tests can check results right after
 * playing a card.
 */
using static Korvu.AbilityEffect;
using static Korvu.Records.GameEnums.AbilityKeywords;
using static Korvu.Records.GameEnums.CardPassivesEnum;
using static Korvu.Rules.Simulation.GeneratedCards;

namespace Korvu.Rules.Tests;

public class CardEffectTests
{
    readonly Battle battle = new();

    [Fact]
    public void Summoning_stops_when_the_board_is_full_and_each_summoned_fighter_counts_as_played()
    {
        // Each summoned fighter takes 1 life from the enemy hero, so that hero's life shows how
        // many OnPlay abilities fired: 7 and not the 9 asked for.
        var summonedCardId = battle.DefineFighter(
            1, 1, Ability(TriggerTypes.OnPlay, ChangeStats, EffectTarget.Hero_Enemy, (Life, -1)));
        battle.PlaySpell(battle.Player, SummonCard, EffectTarget.Hero_Player,
            (AbilityKeywords.CardID, summonedCardId), (Amount, 9));
        Assert.Equal(7, battle.Player.Cards(GameZonesEnum.Board).Count);
        Assert.Equal(30 - 7, battle.Opponent.Life());
        // The 1 is the spell itself.
        Assert.Equal(1 + 7, battle.Player.cardsPlayedThisTurn);
    }

    [Fact]
    public void Only_fighters_need_room_on_the_board()
    {
        // Seven fighters fill the board.
        battle.PlaySpell(battle.Player, SummonCard, EffectTarget.Hero_Player,
            (AbilityKeywords.CardID, battle.DefineFighter(1, 1)), (Amount, 7));
        var fighter = battle.PlayFighter(battle.Player, 1, 1);
        Assert.Equal([fighter], battle.Player.Cards(GameZonesEnum.Hand));
        // The spell takes effect in spite of the full board, which leaves the enemy hero at 30 - 1
        // = 29.
        battle.PlaySpell(battle.Player, ChangeStats, EffectTarget.Hero_Enemy, (Life, -1));
        var weapon = battle.Play(battle.Player, battle.DefineCard(CardTypesEnum.Weapon, attack: 1, life: 1));
        Assert.Equal(29, battle.Opponent.Life());
        Assert.Equal([weapon], battle.Player.Cards(GameZonesEnum.Weapon));
    }

    [Fact]
    public void Equipping_replaces_the_old_weapon_and_adds_a_bonus_for_one_turn()
    {
        battle.Play(battle.Player, battle.DefineCard(CardTypesEnum.Weapon, attack: 1, life: 1));
        var newWeaponId = battle.DefineCard(CardTypesEnum.Weapon, attack: 2, life: 2);
        // The first pass replaces a different weapon, the second one that already has the bonus.
        // The new weapon is 2 + 1 = 3 attack both times, so bonuses don't add up over weapons, and
        // Single fails if an old weapon is left.
        for (var i = 0; i < 2; i++)
        {
            battle.PlaySpell(battle.Player, Equip, EffectTarget.Hero_Player,
                (AbilityKeywords.CardID, newWeaponId), (Attack, 1), (Duration, 1));
            var weapon = battle.Player.Cards(GameZonesEnum.Weapon).Single();
            Assert.Equal((newWeaponId, "3/2"), (weapon.cardId.id, weapon.AttackAndLife()));
            Assert.True(weapon.weapon_isTurnBuff);
        }
        // The bonus has a duration of 1 and ends with this turn, while the weapon stays.
        battle.EndTurns(1);
        Assert.Equal("2/2", battle.Player.Cards(GameZonesEnum.Weapon).Single().AttackAndLife());
    }

    [Fact]
    public void Effects_with_unknown_cards_only_log_a_warning()
    {
        // Card 9999 isn't in the catalog. The effect has to end with a log entry, since a reported
        // failure would be thrown by Battle.
        battle.PlaySpell(battle.Player, SummonCard, EffectTarget.Hero_Player, (AbilityKeywords.CardID, 9999));
        battle.PlaySpell(battle.Player, AbilityEffect.AddCardToHand, EffectTarget.Hero_Player,
            (AbilityKeywords.CardID, 9999));
        Assert.Equal(["Could not summon Card 9999", "Could not add Card 9999 to a hand"], battle.Log);
    }

    /// <summary>
    /// The card arrives as a turn of the player's own begins. Created in the player's turn, it
    /// comes after 2 turn ends, at the player's next turn; created in the opponent's, after 3, at
    /// the player's second turn from then.
    /// </summary>
    [Theory]
    [InlineData(true, 2)]
    [InlineData(false, 3)]
    public void A_delayed_card_reaches_the_hand_later_if_it_was_created_in_the_opponents_turn(
        bool isOwnTurn, int turnsUntilArrival)
    {
        if (!isOwnTurn) battle.EndTurns(1);
        battle.PlaySpell(battle.Player, AbilityEffect.AddCardToHand, EffectTarget.Hero_Player,
            (AbilityKeywords.CardID, battle.DefineFighter(1, 1)), (Delay, 2));
        // Stops one turn short, to show that the card doesn't come early.
        battle.EndTurns(turnsUntilArrival - 1);
        Assert.Empty(battle.Player.Cards(GameZonesEnum.Hand));
        battle.EndTurns(1);
        Assert.Single(battle.Player.Cards(GameZonesEnum.Hand));
    }

    [Fact]
    public void Discarded_cards_move_to_the_graveyard()
    {
        var hand = battle.Opponent.hand;
        for (var i = 0; i < 3; i++)
            hand.AddCard(battle.Opponent.CreateRuntimeCard(new CardID(battle.DefineFighter(1, 1), _isGold: false))!);
        battle.PlaySpell(battle.Player, AbilityEffect.DiscardCard, EffectTarget.Hero_Enemy, (Amount, 2));
        Assert.Single(hand.cards);
        // The counter is compared besides the list, so that the two can't drift apart unnoticed.
        Assert.Equal(1, hand.numCards);
        Assert.Equal(2, battle.Opponent.Cards(GameZonesEnum.Graveyard).Count);
    }

    [Fact]
    public void A_fighter_copies_the_stats_and_keywords_of_an_enemy()
    {
        var original = battle.PlayFighter(battle.Opponent, attack: 4, life: 6, Block);
        // Raises the original from 4/6 to 5/6, so the copy shows whether current or printed stats
        // are taken.
        battle.PlaySpell(battle.Player, ChangeStats, EffectTarget.Card_Enemy, TargetData.Card(original), (Attack, 1));
        // Of the 2 turns, 1 is left after the turn ends below, and the copy has to get that
        // remainder and not the full duration.
        original.AddKeyword((int)CardPassivesEnum.Stun, duration: 2, manuelUpdate: true, delay: 0);
        battle.EndTurns(1);
        var copyAbility = Ability(TriggerTypes.OnPlay, AbilityEffect.Copy, EffectTarget.Card_Enemy,
            (Attack, 0), (Life, 0), (AbilityKeywords.Passive, 0));
        var copyingFighter = battle.Play(battle.Player, battle.DefineFighter(1, 1, Alpha, copyAbility),
            TargetData.Card(original));
        Assert.Equal("5/6", copyingFighter.AttackAndLife());
        // The copied Block and Stun replace the fighter's own Alpha, but not its Sleep.
        Assert.Equal(
            [
                ((int)CardPassivesEnum.Sleep, 1), ((int)Block, RuntimePassive.PERMANENT),
                ((int)CardPassivesEnum.Stun, 1),
            ],
            copyingFighter.keywords.Select(keyword => (keyword.passiveId, keyword.duration)));
        // Dropping the keyword isn't enough: the ability that belongs to Alpha has to go with it.
        Assert.Null(copyingFighter.AlphaAbility);
    }

    [Fact]
    public void A_player_can_attack_with_a_stolen_weapon_until_it_breaks()
    {
        battle.Play(battle.Opponent, battle.DefineCard(CardTypesEnum.Weapon, attack: 3, life: 1));
        battle.Play(battle.Player, battle.DefineFighter(
            1, 1, Ability(TriggerTypes.OnPlay, AbilityEffect.StealWeapon, EffectTarget.Hero_Enemy)));
        Assert.Empty(battle.Opponent.Cards(GameZonesEnum.Weapon));
        var stolenWeapon = battle.Player.Cards(GameZonesEnum.Weapon).Single();
        Assert.Equal(battle.Player, stolenWeapon.ownerPlayer);

        // The weapon deals its 3 damage, 30 - 3 = 27, and loses its only life in the attack, so it
        // breaks. The attack is made in the name of the new owner.
        battle.Solver.FightPlayer(battle.Player.photonID, stolenWeapon.instanceId);
        Assert.Equal(27, battle.Opponent.Life());
        Assert.Empty(battle.Player.Cards(GameZonesEnum.Weapon));
    }

    [Fact]
    public void A_stolen_weapon_loses_its_bonuses_and_breaks_if_no_life_remains()
    {
        var weapon = battle.Play(battle.Opponent, battle.DefineCard(CardTypesEnum.Weapon, attack: 3, life: 2));
        weapon.life.AddModifier(
            new StatModifier(value: 2, StatModifier.PERMANENT, delay: 0, fromAura: false), invokeUpdate: true);
        // The base life is now 2 - 3 = -1, and only the bonus of 2 keeps the weapon at 1. Stealing
        // removes the bonus, so -1 remains and the weapon breaks.
        weapon.life.baseValue -= 3;
        battle.Play(battle.Player, battle.DefineFighter(
            1, 1, Ability(TriggerTypes.OnPlay, AbilityEffect.StealWeapon, EffectTarget.Hero_Enemy)));
        Assert.Empty(battle.Player.Cards(GameZonesEnum.Weapon));
    }

    [Fact]
    public void A_weapon_breaks_at_once_if_the_equipping_effect_takes_all_its_life()
    {
        var weaponId = battle.DefineCard(CardTypesEnum.Weapon, attack: 3, life: 2);
        // The effect changes the new weapon's life to 2 - 5 = -3, so it breaks while being
        // equipped and not only at the next attack.
        battle.PlaySpell(battle.Player, Equip, EffectTarget.Hero_Enemy,
            (AbilityKeywords.CardID, weaponId), (Life, -5));
        Assert.Empty(battle.Opponent.Cards(GameZonesEnum.Weapon));
    }
}
