using Korvu.Rules.Simulation;

namespace Korvu.Game.Tests.Battle;

public class OfflineMatchTests
{
    /// <summary>The decks of all masters; without a deck the computer plays random cards.</summary>
    public static TheoryData<int> Opponents => [-1, 0, 1, 2, 3, 4, 5];

    [Theory]
    [MemberData(nameof(Opponents))]
    public void The_computer_plays_every_deck_to_the_end_both_copies_stay_equal_and_the_record_leads_there_again(int master)
    {
        using var game = new MatchTable();
        game.Account.aiDeck = master < 0 ? null : Rookie.DeckOf(master);
        game.Matchmaking.JoinRandomMatch(GameModeType.Practice);
        game.PlayUntil(() => game.IsMatchOver, seconds: 3000);

        Assert.Null(MatchLog.FindDifference(game.Log!.Referee, game.Log.Shown));
        Assert.Equal(1, game.Account.Count(GameEnums.QuestTrackedStat.GamesPlayed));
        Assert.Equal(GameNetworkClient.Instance!.localPlayerWon ? 1 : 0, game.Account.Count(GameEnums.QuestTrackedStat.GamesWon));
        Assert.Equal(0, game.Account.Flags);

        var (state, record) = (GameplayService.gameState, MatchScript.Read(game.Recorder!.Script!.Write()));
        var winner = GameNetworkClient.Instance.localPlayerWon ? state.currentPlayer : state.currentOpponent;
        Assert.Equal(winner!.photonID, new SimulatedMatch(CardList.FromContent(), record, Copies.All).Play().Winner);
    }

    /// <summary>The card that was played before may have thrown the next one away.</summary>
    [Fact]
    public void The_computer_plays_only_what_it_holds()
    {
        using var game = new MatchTable { HasRobot = false };
        var computer = MeetComputer(game);
        computer.aiPlayer.mana.baseValue = 10;
        var hand = computer.aiPlayer.hand;
        var fighter = computer.aiPlayer.CreateRuntimeCard(new(4, false))!;
        Assert.False(computer.TryToPlayCard(fighter));
        hand.AddCard(fighter);
        Assert.True(computer.TryToPlayCard(fighter));
    }

    [Theory]
    [InlineData(20, false)]
    [InlineData(2, true)]
    public void The_computers_hero_strikes_no_fighter_who_would_knock_it_out_but_wins_where_it_can(int life, bool wins)
    {
        const int stick = 124, lollop = 10;
        using var game = new MatchTable { HasRobot = false };
        var computer = MeetComputer(game);
        foreach (var copy in MatchTable.Copies)
        {
            copy.GetPlayer(computer.viewID)!.life.baseValue = 3;
            copy.GetOppositePlayer(computer.viewID)!.life.baseValue = life;
        }
        game.Deal(computer.aiPlayer, stick, GameEnums.GameZonesEnum.Weapon);
        game.Deal(GameplayService.gameState.currentPlayer!, lollop, GameEnums.GameZonesEnum.Board);
        GiveTurnTo(computer, game);
        game.PlayUntil(() => !computer.aiPlayer.isActivePlayer || game.IsMatchOver);
        Assert.Equal(wins, game.IsMatchOver);
        Assert.Equal(3, computer.aiPlayer.life.effectiveValue);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void The_computers_fighters_pass_by_others_where_they_win_together(int lifeTooMuch, bool wins)
    {
        const int lollop = 10;
        using var game = new MatchTable { HasRobot = false };
        var computer = MeetComputer(game);
        var fighters = new[] { game.Deal(computer.aiPlayer, lollop, GameEnums.GameZonesEnum.Board), game.Deal(computer.aiPlayer, lollop, GameEnums.GameZonesEnum.Board) };
        game.Deal(GameplayService.gameState.currentPlayer!, lollop, GameEnums.GameZonesEnum.Board);
        foreach (var copy in MatchTable.Copies)
        {
            copy.GetPlayer(computer.viewID)!.hand.cards.Clear();
            copy.GetOppositePlayer(computer.viewID)!.life.baseValue =
                fighters.Sum(static fighter => fighter.attack.effectiveValue) + lifeTooMuch;
        }
        GiveTurnTo(computer, game);
        game.PlayUntil(() => !computer.aiPlayer.isActivePlayer || game.IsMatchOver);
        Assert.Equal(wins, game.IsMatchOver);
    }

    [Theory]
    [InlineData(20, true)]
    [InlineData(2, false)]
    public void The_computer_plays_nothing_that_would_knock_out_its_own_hero(int life, bool isPlayed)
    {
        const int badIdea = 356, suckerDart = 349;
        using var game = new MatchTable { HasRobot = false };
        var computer = MeetComputer(game);
        computer.aiPlayer.mana.baseValue = 10;
        computer.aiPlayer.life.baseValue = life;
        Assert.Equal(isPlayed, computer.TryToPlayCard(game.Deal(computer.aiPlayer, badIdea)));
        // What can be thrown at either hero is thrown at the other one.
        Assert.True(computer.TryToPlayCard(game.Deal(computer.aiPlayer, suckerDart)));
        game.Play(3);
        Assert.True(isPlayed || computer.aiPlayer.life.effectiveValue == life);
    }

    [Fact]
    public void The_computer_keeps_a_spell_that_would_reach_nobody()
    {
        const int gingerSnap = 36, lollop = 10;
        using var game = new MatchTable { HasRobot = false };
        var computer = MeetComputer(game);
        computer.aiPlayer.mana.baseValue = 10;
        var snap = game.Deal(computer.aiPlayer, gingerSnap);
        Assert.False(computer.TryToPlayCard(snap));
        game.Deal(GameplayService.gameState.currentPlayer!, lollop, GameEnums.GameZonesEnum.Board);
        Assert.True(computer.TryToPlayCard(snap));
    }

    [Fact]
    public void Whoever_is_beaten_by_a_card_sees_what_it_does()
    {
        using var game = new MatchTable { HasRobot = false };
        var computer = MeetComputer(game);
        GiveTurnTo(computer, game);
        var finale = game.Deal(computer.aiPlayer, 468);
        foreach (var copy in MatchTable.Copies)
        {
            var holder = copy.GetPlayer(computer.viewID)!;
            copy.GetOppositePlayer(holder.photonID)!.life.baseValue = 5;
            holder.mana.baseValue = 10;
        }
        Assert.True(computer.TryToPlayCard(finale));
        game.PlayUntil(() => game.IsMatchOver);
        game.Play(3);
        Assert.Equal(0, GameplayService.gameState.currentPlayer!.life.effectiveValue);
    }

    [Fact]
    public void What_leaves_the_hand_counts_for_quests_once_it_is_played()
    {
        const int lollop = 10, suckerDart = 349;
        using var game = new MatchTable { HasRobot = false };
        MeetComputer(game);
        var own = GameplayService.gameState.currentPlayer!;
        game.PlayUntil(() => own.isActivePlayer && GameplayService.steps.IsSettled);
        foreach (var copy in MatchTable.Copies)
            copy.GetPlayer(own.photonID)!.mana.baseValue = 10;
        foreach (var id in new[] { lollop, suckerDart })
        {
            var card = game.Deal(own, id);
            ((Player)own.player).TryPlayCard(own.HandCards.OfType<IHandCardView>().Single(view => view.card == card),
                id == suckerDart ? TargetData.Hero(GameplayService.gameState.currentOpponent!) : null);
        }
        Assert.Equal(0, game.Account.Count(GameEnums.QuestTrackedStat.CardsPlayed));
        game.PlayUntil(() => game.Account.Count(GameEnums.QuestTrackedStat.CardsPlayed) == 2);
    }

    [Fact]
    public void A_blow_with_a_weapon_is_no_attack_with_a_fighter()
    {
        const int stick = 124, lollop = 10;
        using var game = new MatchTable { HasRobot = false };
        MeetComputer(game);
        Assert.Equal(0, FightersAfterBlowWith(stick));
        Assert.Equal(1, FightersAfterBlowWith(lollop));

        int FightersAfterBlowWith(int card)
        {
            var (own, enemy) = (GameplayService.gameState.currentPlayer!, GameplayService.gameState.currentOpponent!);
            ((Player)own.player).SendFightPlayerMessage(own.CreateRuntimeCard(new(card, false))!, TargetData.Hero(enemy));
            return game.Account.Count(GameEnums.QuestTrackedStat.AttackEnemyKavomariwithFightersXTimes);
        }
    }

    [Fact]
    public void A_fighter_who_falls_on_both_copies_counts_once()
    {
        const int lollop = 10;
        using var game = new MatchTable { HasRobot = false };
        var computer = MeetComputer(game);
        var shown = game.Deal(computer.aiPlayer, lollop, GameEnums.GameZonesEnum.Board);
        foreach (var copy in MatchTable.Copies)
            copy.GetPlayer(computer.viewID)!.board.cards.Single(card => card.instanceId == shown.instanceId)
                .life.baseValue = 0;
        Assert.Equal(1, game.Account.Count(GameEnums.QuestTrackedStat.FightersKilled));
    }

    static void GiveTurnTo(AIPlayer computer, MatchTable game)
    {
        if (!computer.aiPlayer.isActivePlayer)
            game.Gameplay.gameplayController!.StopTurn(GameplayService.gameState.currentPlayer);
        game.PlayUntil(() => computer.aiPlayer.isActivePlayer && GameplayService.steps.IsSettled);
    }

    /// <summary>Begins a match in which nobody acts for the player.</summary>
    static AIPlayer MeetComputer(MatchTable game)
    {
        game.Matchmaking.JoinRandomMatch(GameModeType.Practice);
        game.PlayUntil(() => game.Log is not null);
        new Robot().Play();
        game.PlayUntil(() => GameplayService.gameState.gameStarted);
        return (AIPlayer)GameplayService.gameState.currentOpponent!.player;
    }
}
