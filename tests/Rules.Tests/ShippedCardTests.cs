using Korvu.Records.Content;

namespace Korvu.Rules.Tests;

public class ShippedCardTests
{
    readonly Battle battle = new();

    public ShippedCardTests()
    {
        foreach (var rules in GameTables.Shipped.CardRules)
            battle.DefineCard(rules, GameTables.Shipped.CardData.localCards.Find(
                card => card.currentID == rules.currentId));
    }

    RuntimeCard Play(PlayerInfo player, string name, RuntimeCard? target = null) => battle.Play(
        player, GameTables.Shipped.CardData.localCards.Find(card => card.name == name)!.currentID,
        target is null ? null : TargetData.Card(target));

    string[] GetCardNamesInHand(PlayerInfo player) =>
        [.. player.Cards(GameZonesEnum.Hand).Select(card => card.definition.name)];

    string[] GetCardNamesOnBoard(PlayerInfo player) =>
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
    public void The_card_WhenIGrowUp_copies_the_stats_of_a_new_fighter()
    {
        var copier = Play(battle.Player, "When I Grow Up");
        Play(battle.Player, "Sits on Your Feet");
        Assert.Equal("3/3", copier.AttackAndLife());
    }

    [Fact]
    public void The_card_UpSinceFive_wakes_a_new_fighter()
    {
        Play(battle.Player, "Up Since Five");
        Assert.False(Play(battle.Player, "Sits on Your Feet").HasKeyword(CardPassivesEnum.Sleep));
    }

    [Fact]
    public void The_card_TopsyAndTurvy_switches_the_stats_of_a_new_fighter()
    {
        Play(battle.Player, "Topsy and Turvy");
        Assert.Equal("3/2", Play(battle.Player, "Glowing Guest").AttackAndLife());
    }

    [Fact]
    public void The_card_ImTellingMyBrother_summons_a_BiggerBrother_when_it_is_attacked()
    {
        Fight(Play(battle.Opponent, "Sits on Your Feet"), Play(battle.Player, "I'm Telling My Brother"));
        Assert.Contains("Bigger Brother", GetCardNamesOnBoard(battle.Player));
    }

    [Fact]
    public void The_card_GoOnCountMe_stuns_its_attacker_for_the_attackers_next_turn()
    {
        var attacker = Play(battle.Player, "Sits on Your Feet");
        Fight(attacker, Play(battle.Opponent, "Go On, Count Me"));
        battle.EndTurns(2);
        Assert.True(attacker.HasKeyword(CardPassivesEnum.Stun));
        battle.EndTurns(1);
        Assert.False(attacker.HasKeyword(CardPassivesEnum.Stun));
    }

    [Fact]
    public void The_card_RoboRetriever_adds_to_the_hand_a_copy_of_the_fighter_that_it_attacks()
    {
        Fight(Play(battle.Player, "Robo-Retriever"), Play(battle.Opponent, "Bigger Brother"));
        Assert.Equal(["Bigger Brother"], GetCardNamesInHand(battle.Player));
    }

    [Fact]
    public void The_card_SecretAdmirer_adds_to_the_hand_a_copy_of_the_fighter_that_it_defeats()
    {
        Fight(Play(battle.Player, "Secret Admirer"), Play(battle.Opponent, "Puppy"));
        Assert.Equal(["Puppy"], GetCardNamesInHand(battle.Player));
    }

    [Fact]
    public void The_card_LearnsByPouncing_copies_the_keywords_of_the_fighter_that_it_attacks()
    {
        var pupil = Play(battle.Player, "Learns by Pouncing");
        Fight(pupil, Play(battle.Opponent, "Needs a Tin Opener"));
        Assert.True(pupil.HasKeyword(CardPassivesEnum.Guardian) && pupil.HasKeyword(CardPassivesEnum.Tough));
    }

    [Fact]
    public void The_card_OneCleanHit_destroys_the_fighter_that_it_attacks()
    {
        Fight(Play(battle.Player, "One Clean Hit"), Play(battle.Opponent, "Blocks the View"));
        Assert.DoesNotContain("Blocks the View", GetCardNamesOnBoard(battle.Opponent));
    }

    [Fact]
    public void The_card_PulledAMuscle_is_stunned_in_its_next_turn_after_an_attack()
    {
        var card = Play(battle.Player, "Pulled a Muscle");
        Fight(card, Play(battle.Opponent, "Straw Dummy"));
        battle.EndTurns(2);
        Assert.True(card.HasKeyword(CardPassivesEnum.Stun));
        battle.EndTurns(2);
        Assert.False(card.HasKeyword(CardPassivesEnum.Stun));
    }

    [Fact]
    public void The_card_KickingClass_adds_a_Puppy_to_the_hand_when_its_attack_rises()
    {
        Play(battle.Player, "Kicking Class");
        Play(battle.Player, "Loud Kihap");
        Assert.Equal(["Puppy"], GetCardNamesInHand(battle.Player));
    }

    [Fact]
    public void The_card_KicksTreesForFun_equips_a_TrainingStick_when_it_is_damaged()
    {
        Play(battle.Opponent, "Kicks Trees for Fun");
        Play(battle.Opponent, "This May Sting");
        Assert.Equal("Training Stick", battle.Opponent.weapon!.definition.name);
    }

    [Fact]
    public void The_card_CarnivalQueen_fills_the_board_when_another_fighter_arrives()
    {
        Play(battle.Player, "Carnival Queen");
        Play(battle.Player, "Puppy");
        Assert.Equal(7, battle.Player.Cards(GameZonesEnum.Board).Count);
    }

    [Fact]
    public void The_card_BadDayForDinosaurs_destroys_all_fighters_after_three_turns()
    {
        Play(battle.Opponent, "Blocks the View");
        Play(battle.Player, "Bad Day for Dinosaurs");
        battle.EndTurns(2);
        Assert.Equal([1, 1], [GetCardNamesOnBoard(battle.Player).Length, GetCardNamesOnBoard(battle.Opponent).Length]);
        battle.EndTurns(1);
        Assert.Equal([0, 0], [GetCardNamesOnBoard(battle.Player).Length, GetCardNamesOnBoard(battle.Opponent).Length]);
    }

    [Fact]
    public void The_card_BoneBuddy_strengthens_a_random_other_fighter_when_defeated()
    {
        var friend = Play(battle.Player, "Straw Dummy");
        for (var i = 0; i < 5; i++) Defeat(Play(battle.Player, "Bone Buddy"));
        Assert.Equal("5/3", friend.AttackAndLife());
    }

    [Fact]
    public void The_card_SpottedNanny_summons_only_one_of_two_Puppies_when_the_board_is_full()
    {
        for (var i = 0; i < 6; i++) Play(battle.Player, "Straw Dummy");
        Defeat(Play(battle.Player, "Spotted Nanny"));
        var board = GetCardNamesOnBoard(battle.Player);
        Assert.Equal((7, 1), (board.Length, board.Count(name => name == "Puppy")));
    }

    [Fact]
    public void The_card_FriendshipQuilt_loses_a_copied_Eager_after_its_first_turn()
    {
        var friend = Play(battle.Player, "Didn't Think First");
        var quilt = Play(battle.Player, "Friendship Quilt", target: friend);
        Assert.True(quilt.HasKeyword(CardPassivesEnum.Eager));
        battle.EndTurns(2);
        Assert.False(quilt.HasKeyword(CardPassivesEnum.Eager));
    }

    [Fact]
    public void The_card_PoliteCough_lowers_the_attack_of_its_target()
    {
        var brother = Play(battle.Opponent, "Bigger Brother");
        Play(battle.Player, "Polite Cough", target: brother);
        Assert.Equal("1/4", brother.AttackAndLife());
    }

    [Fact]
    public void The_card_AndTheyAllSlept_stuns_even_itself_until_the_end_of_its_next_turn()
    {
        var card = Play(battle.Player, "And They All Slept");
        battle.EndTurns(2);
        Assert.True(card.HasKeyword(CardPassivesEnum.Stun));
        battle.EndTurns(1);
        Assert.False(card.HasKeyword(CardPassivesEnum.Stun));
    }

    [Fact]
    public void A_sleeping_fighter_wakes_when_it_becomes_Eager()
    {
        var fighter = Play(battle.Player, "Sits on Your Feet");
        Play(battle.Player, "Launch Button", target: fighter);
        Assert.True(fighter.HasKeyword(CardPassivesEnum.Eager));
        Assert.False(fighter.HasKeyword(CardPassivesEnum.Sleep));
    }

    [Fact]
    public void A_fighter_that_is_awake_cannot_become_Eager()
    {
        var fighter = Play(battle.Player, "Sits on Your Feet");
        battle.EndTurns(2);
        Play(battle.Player, "Launch Button", target: fighter);
        Assert.False(fighter.HasKeyword(CardPassivesEnum.Eager));
    }

    [Fact]
    public void The_card_FriendshipQuilt_copies_Guardian_but_sleeps_even_if_the_copied_fighter_is_awake()
    {
        var friend = Play(battle.Player, "Not Tonight, Sir");
        battle.EndTurns(2);
        var quilt = Play(battle.Player, "Friendship Quilt", target: friend);
        Assert.True(quilt.HasKeyword(CardPassivesEnum.Guardian) && quilt.HasKeyword(CardPassivesEnum.Sleep));
    }

    [Fact]
    public void The_card_MadeOfActualWood_damages_a_hero_who_attacks_it_with_a_weapon()
    {
        var stick = Play(battle.Opponent, "Training Stick");
        Fight(stick, Play(battle.Player, "Made of Actual Wood"));
        Assert.Equal(30 - 2, battle.Opponent.Life());
    }

    [Fact]
    public void The_card_SwordSaintSashimi_has_Block_in_the_opponents_turn_after_it_defeats_a_fighter()
    {
        var saint = Play(battle.Player, "Sword Saint Sashimi");
        Fight(saint, Play(battle.Opponent, "Bigger Brother"));
        battle.EndTurns(1);
        Assert.True(saint.HasKeyword(CardPassivesEnum.Block));
    }
}
