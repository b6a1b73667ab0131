using Korvu.Records.Content;

namespace Korvu.Rules.Tests;

/// <summary>Tests cards of the game that need several rules at once.</summary>
public class ShippedCardTests
{
    readonly Battle battle = new();

    public ShippedCardTests()
    {
        foreach (var data in GameTables.Shipped.CardCatalogue)
            battle.Define(data, GameTables.Shipped.CardData.localCards.Find(
                local => local.currentID == data.currentId));
    }

    RuntimeCard Play(PlayerInfo player, string name) => battle.Play(player, Id(name));

    static int Id(string name) => GameTables.Shipped.CardData.localCards.Find(card => card.name == name)!.currentID;

    string[] Hand(PlayerInfo player) => [.. player.Cards(GameZonesEnum.Hand).Select(card => card.definition.name)];

    string[] Board(PlayerInfo player) => [.. player.Cards(GameZonesEnum.Board).Select(card => card.definition.name)];

    void Fight(RuntimeCard attacker, RuntimeCard attacked)
    {
        battle.Solver.FightCreature(attacker.ownerPlayer!.photonID, attacker, attacked);
        battle.Settle();
    }

    void KnockOut(RuntimeCard card)
    {
        card.life.baseValue = 0;
        battle.Settle();
    }

    [Fact]
    public void A_newcomer_is_copied_woken_or_turned_over()
    {
        var fan = Play(battle.Us, "When I Grow Up");
        Play(battle.Us, "Up Since Five");
        var newcomer = Play(battle.Us, "Sits on Your Feet");
        Assert.Equal("3/3", fan.Numbers());
        Assert.False(newcomer.HasKeyword(CardPassivesEnum.Sleep));

        Play(battle.Us, "Topsy and Turvy");
        Assert.Equal("3/2", Play(battle.Us, "Glowing Guest").Numbers());
    }

    [Fact]
    public void Some_defenders_punish_their_attackers()
    {
        var attacker = Play(battle.Them, "Sits on Your Feet");
        Fight(attacker, Play(battle.Us, "I'm Telling My Brother"));
        Assert.Contains("Bigger Brother", Board(battle.Us));

        Fight(attacker, Play(battle.Us, "Go On, Count Me"));
        battle.EndTurns(2, battle.Them);
        Assert.True(attacker.HasKeyword(CardPassivesEnum.Stun)); // It is the attacker's turn again.
        battle.EndTurns(1, battle.Them);
        Assert.False(attacker.HasKeyword(CardPassivesEnum.Stun));
    }

    [Fact]
    public void Attacking_fighters_gain_cards_and_keywords()
    {
        Fight(Play(battle.Us, "Robo-Retriever"), Play(battle.Them, "Bigger Brother"));
        Fight(Play(battle.Us, "Secret Admirer"), Play(battle.Them, "Puppy"));
        Assert.Equal(["Bigger Brother", "Puppy"], Hand(battle.Us));

        var pupil = Play(battle.Us, "Learns by Pouncing");
        Fight(pupil, Play(battle.Them, "Needs a Tin Opener"));
        Assert.True(pupil.HasKeyword(CardPassivesEnum.Guardian) && pupil.HasKeyword(CardPassivesEnum.Tough));

        Fight(Play(battle.Us, "One Clean Hit"), Play(battle.Them, "Blocks the View"));
        Assert.DoesNotContain("Blocks the View", Board(battle.Them));
    }

    [Fact]
    public void A_strained_muscle_allows_an_attack_every_other_turn()
    {
        var card = Play(battle.Us, "Pulled a Muscle");
        Fight(card, Play(battle.Them, "Straw Dummy"));
        battle.EndTurns(2);
        Assert.True(card.HasKeyword(CardPassivesEnum.Stun));
        battle.EndTurns(2);
        Assert.False(card.HasKeyword(CardPassivesEnum.Stun));
    }

    [Fact]
    public void Raised_attack_and_lost_life_trigger_abilities()
    {
        Play(battle.Us, "Kicking Class");
        Play(battle.Us, "Loud Kihap");
        Assert.Equal(["Puppy"], Hand(battle.Us));

        Play(battle.Them, "Kicks Trees for Fun");
        Play(battle.Them, "This May Sting");
        Assert.Equal("Training Stick", battle.Them.weapon!.definition.name);
    }

    [Fact]
    public void One_guest_fills_the_carnival()
    {
        Play(battle.Us, "Carnival Queen");
        Play(battle.Us, "Puppy");
        Assert.Equal(7, battle.Us.Cards(GameZonesEnum.Board).Count);
    }

    [Fact]
    public void The_dinosaurs_go_at_the_end_of_the_next_turn()
    {
        Play(battle.Them, "Blocks the View");
        Play(battle.Us, "Bad Day for Dinosaurs");
        battle.EndTurns(2);
        Assert.Equal([1, 1], [Board(battle.Us).Length, Board(battle.Them).Length]);
        battle.EndTurns(1);
        Assert.Equal([0, 0], [Board(battle.Us).Length, Board(battle.Them).Length]);
    }

    [Fact]
    public void A_dying_fighter_makes_room_and_strengthens_the_others()
    {
        var friend = Play(battle.Us, "Sits on Your Feet");
        for (var i = 0; i < 5; i++) KnockOut(Play(battle.Us, "Bone Buddy"));
        Assert.Equal("8/3", friend.Numbers());

        for (var i = 0; i < 5; i++) Play(battle.Us, "Straw Dummy");
        KnockOut(Play(battle.Us, "Spotted Nanny"));
        Assert.Equal((7, 1), (Board(battle.Us).Length, Board(battle.Us).Count(name => name == "Puppy")));
    }

    [Fact]
    public void A_quilt_is_eager_no_longer_than_its_friend()
    {
        var quilt = battle.Play(
            battle.Us, Id("Friendship Quilt"), TargetData.Card(Play(battle.Us, "Didn't Think First")));
        Assert.True(quilt.HasKeyword(CardPassivesEnum.Eager));
        battle.EndTurns(2);
        Assert.False(quilt.HasKeyword(CardPassivesEnum.Eager));
    }

    [Fact]
    public void A_cough_weakens_permanently_and_a_lullaby_stuns_its_own_singer()
    {
        var brother = Play(battle.Them, "Bigger Brother");
        battle.Play(battle.Us, Id("Polite Cough"), TargetData.Card(brother));
        Assert.Equal("1/4", brother.Numbers());

        var singer = Play(battle.Us, "And They All Slept");
        battle.EndTurns(2);
        Assert.True(singer.HasKeyword(CardPassivesEnum.Stun));
        battle.EndTurns(1);
        Assert.False(singer.HasKeyword(CardPassivesEnum.Stun));
    }

    [Fact]
    public void Eager_wakes_a_sleeping_fighter_and_does_not_change_one_that_is_awake()
    {
        var awake = Play(battle.Us, "Sits on Your Feet");
        battle.EndTurns(2);
        var asleep = Play(battle.Us, "Sits on Your Feet");
        foreach (var card in new[] { awake, asleep })
            battle.Play(battle.Us, Id("Launch Button"), TargetData.Card(card));
        Assert.Equal((false, true), (awake.HasKeyword(
            CardPassivesEnum.Eager), asleep.HasKeyword(CardPassivesEnum.Eager)));
        Assert.False(asleep.HasKeyword(CardPassivesEnum.Sleep));
    }

    [Fact]
    public void A_quilt_has_to_rest_whatever_it_copies()
    {
        var friend = Play(battle.Us, "Not Tonight, Sir");
        battle.EndTurns(2);
        var quilt = battle.Play(battle.Us, Id("Friendship Quilt"), TargetData.Card(friend));
        Assert.True(quilt.HasKeyword(CardPassivesEnum.Guardian) && quilt.HasKeyword(CardPassivesEnum.Sleep));
    }

    [Fact]
    public void A_wooden_fighter_hurts_the_hero_who_attacks_it_with_a_weapon()
    {
        var stick = Play(battle.Them, "Training Stick");
        Fight(stick, Play(battle.Us, "Made of Actual Wood"));
        Assert.Equal(30 - 2, battle.Them.Life());
    }

    [Fact]
    public void A_saint_keeps_the_shield_that_it_gets_for_a_victory()
    {
        var saint = Play(battle.Us, "Sword Saint Sashimi");
        Fight(saint, Play(battle.Them, "Bigger Brother"));
        battle.EndTurns(1);
        Assert.True(saint.HasKeyword(CardPassivesEnum.Block));
    }
}
