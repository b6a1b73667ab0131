using Korvu.Records.Content;

namespace Korvu.Rules.Tests;

/// <summary>Tests shipped cards whose abilities combine several rules.</summary>
public class ShippedCardTests
{
    readonly Battle battle = new();

    public ShippedCardTests()
    {
        foreach (var data in GameTables.Shipped.CardCatalogue)
            battle.DefineCard(data, GameTables.Shipped.CardData.localCards.Find(
                local => local.currentID == data.currentId));
    }

    RuntimeCard Play(PlayerInfo player, string name) => battle.Play(player, GetCardId(name));

    static int GetCardId(string name) =>
        GameTables.Shipped.CardData.localCards.Find(card => card.name == name)!.currentID;

    string[] GetHand(PlayerInfo player) =>
        [.. player.Cards(GameZonesEnum.Hand).Select(card => card.definition.name)];

    string[] GetBoard(PlayerInfo player) =>
        [.. player.Cards(GameZonesEnum.Board).Select(card => card.definition.name)];

    void Fight(RuntimeCard attacker, RuntimeCard defender)
    {
        battle.Solver.FightCreature(attacker.ownerPlayer!.photonID, attacker, defender);
        battle.RunDelayedActions();
    }

    void Defeat(RuntimeCard card)
    {
        card.life.baseValue = 0;
        battle.RunDelayedActions();
    }

    [Fact]
    public void Fighters_react_to_new_fighters()
    {
        var fan = Play(battle.Player, "When I Grow Up");
        Play(battle.Player, "Up Since Five");
        var newcomer = Play(battle.Player, "Sits on Your Feet");
        Assert.Equal("3/3", fan.AttackAndLife());
        Assert.False(newcomer.HasKeyword(CardPassivesEnum.Sleep));

        Play(battle.Player, "Topsy and Turvy");
        Assert.Equal("3/2", Play(battle.Player, "Glowing Guest").AttackAndLife());
    }

    [Fact]
    public void Some_defenders_punish_their_attackers()
    {
        var attacker = Play(battle.Opponent, "Sits on Your Feet");
        Fight(attacker, Play(battle.Player, "I'm Telling My Brother"));
        Assert.Contains("Bigger Brother", GetBoard(battle.Player));

        Fight(attacker, Play(battle.Player, "Go On, Count Me"));

        // The attacker is still stunned in its owner's next turn.
        battle.EndTurns(2, battle.Opponent);
        Assert.True(attacker.HasKeyword(CardPassivesEnum.Stun));
        battle.EndTurns(1, battle.Opponent);
        Assert.False(attacker.HasKeyword(CardPassivesEnum.Stun));
    }

    [Fact]
    public void Attacks_can_give_cards_and_keywords_or_destroy_the_defender()
    {
        Fight(Play(battle.Player, "Robo-Retriever"), Play(battle.Opponent, "Bigger Brother"));
        Fight(Play(battle.Player, "Secret Admirer"), Play(battle.Opponent, "Puppy"));
        Assert.Equal(["Bigger Brother", "Puppy"], GetHand(battle.Player));

        var pupil = Play(battle.Player, "Learns by Pouncing");
        Fight(pupil, Play(battle.Opponent, "Needs a Tin Opener"));
        Assert.True(pupil.HasKeyword(CardPassivesEnum.Guardian) && pupil.HasKeyword(CardPassivesEnum.Tough));

        Fight(Play(battle.Player, "One Clean Hit"), Play(battle.Opponent, "Blocks the View"));
        Assert.DoesNotContain("Blocks the View", GetBoard(battle.Opponent));
    }

    [Fact]
    public void The_card_Pulled_a_Muscle_cannot_attack_in_the_turn_after_its_attack()
    {
        var card = Play(battle.Player, "Pulled a Muscle");
        Fight(card, Play(battle.Opponent, "Straw Dummy"));
        battle.EndTurns(2);
        Assert.True(card.HasKeyword(CardPassivesEnum.Stun));
        battle.EndTurns(2);
        Assert.False(card.HasKeyword(CardPassivesEnum.Stun));
    }

    [Fact]
    public void Raised_attack_and_lost_life_trigger_abilities()
    {
        Play(battle.Player, "Kicking Class");
        Play(battle.Player, "Loud Kihap");
        Assert.Equal(["Puppy"], GetHand(battle.Player));

        Play(battle.Opponent, "Kicks Trees for Fun");
        Play(battle.Opponent, "This May Sting");
        Assert.Equal("Training Stick", battle.Opponent.weapon!.definition.name);
    }

    [Fact]
    public void The_card_Carnival_Queen_fills_the_board_when_another_fighter_arrives()
    {
        Play(battle.Player, "Carnival Queen");
        Play(battle.Player, "Puppy");
        Assert.Equal(7, battle.Player.Cards(GameZonesEnum.Board).Count);
    }

    [Fact]
    public void The_card_Bad_Day_for_Dinosaurs_destroys_all_fighters_after_a_delay()
    {
        Play(battle.Opponent, "Blocks the View");
        Play(battle.Player, "Bad Day for Dinosaurs");
        battle.EndTurns(2);
        Assert.Equal([1, 1], [GetBoard(battle.Player).Length, GetBoard(battle.Opponent).Length]);
        battle.EndTurns(1);
        Assert.Equal([0, 0], [GetBoard(battle.Player).Length, GetBoard(battle.Opponent).Length]);
    }

    [Fact]
    public void A_dying_fighter_can_strengthen_others_and_makes_room_for_a_new_one()
    {
        var friend = Play(battle.Player, "Sits on Your Feet");
        for (var i = 0; i < 5; i++) Defeat(Play(battle.Player, "Bone Buddy"));
        Assert.Equal("8/3", friend.AttackAndLife());

        for (var i = 0; i < 5; i++) Play(battle.Player, "Straw Dummy");
        Defeat(Play(battle.Player, "Spotted Nanny"));
        Assert.Equal((7, 1), (GetBoard(battle.Player).Length, GetBoard(battle.Player).Count(name => name == "Puppy")));
    }

    [Fact]
    public void The_card_Friendship_Quilt_does_not_stay_Eager_longer_than_the_copied_fighter()
    {
        var quilt = battle.Play(
            battle.Player, GetCardId("Friendship Quilt"), TargetData.Card(Play(battle.Player, "Didn't Think First")));
        Assert.True(quilt.HasKeyword(CardPassivesEnum.Eager));
        battle.EndTurns(2);
        Assert.False(quilt.HasKeyword(CardPassivesEnum.Eager));
    }

    [Fact]
    public void Some_cards_weaken_their_target_permanently_or_stun_themselves()
    {
        var brother = Play(battle.Opponent, "Bigger Brother");
        battle.Play(battle.Player, GetCardId("Polite Cough"), TargetData.Card(brother));
        Assert.Equal("1/4", brother.AttackAndLife());

        var singer = Play(battle.Player, "And They All Slept");
        battle.EndTurns(2);
        Assert.True(singer.HasKeyword(CardPassivesEnum.Stun));
        battle.EndTurns(1);
        Assert.False(singer.HasKeyword(CardPassivesEnum.Stun));
    }

    [Fact]
    public void The_keyword_Eager_wakes_a_sleeping_fighter_and_does_not_change_one_that_is_awake()
    {
        var awake = Play(battle.Player, "Sits on Your Feet");
        battle.EndTurns(2);
        var asleep = Play(battle.Player, "Sits on Your Feet");
        foreach (var card in new[] { awake, asleep })
            battle.Play(battle.Player, GetCardId("Launch Button"), TargetData.Card(card));
        Assert.False(awake.HasKeyword(CardPassivesEnum.Eager));
        Assert.True(asleep.HasKeyword(CardPassivesEnum.Eager));
        Assert.False(asleep.HasKeyword(CardPassivesEnum.Sleep));
    }

    [Fact]
    public void The_card_Friendship_Quilt_sleeps_even_if_the_copied_fighter_is_awake()
    {
        var friend = Play(battle.Player, "Not Tonight, Sir");
        battle.EndTurns(2);
        var quilt = battle.Play(battle.Player, GetCardId("Friendship Quilt"), TargetData.Card(friend));
        Assert.True(quilt.HasKeyword(CardPassivesEnum.Guardian) && quilt.HasKeyword(CardPassivesEnum.Sleep));
    }

    [Fact]
    public void The_card_Made_of_Actual_Wood_damages_a_hero_who_attacks_it_with_a_weapon()
    {
        var stick = Play(battle.Opponent, "Training Stick");
        Fight(stick, Play(battle.Player, "Made of Actual Wood"));
        Assert.Equal(30 - 2, battle.Opponent.Life());
    }

    [Fact]
    public void The_card_Sword_Saint_Sashimi_keeps_the_Block_that_it_gets_for_a_kill()
    {
        var saint = Play(battle.Player, "Sword Saint Sashimi");
        Fight(saint, Play(battle.Opponent, "Bigger Brother"));
        battle.EndTurns(1);
        Assert.True(saint.HasKeyword(CardPassivesEnum.Block));
    }
}
