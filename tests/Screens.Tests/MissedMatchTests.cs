/*
 * Plays practice matches on a headless game and checks that a player who did not watch the end is
 * shown the missed-match panel. Each test enters the menu, starts a match through the main menu
 * panel and runs frames with PlayUntil until the shared static game state meets a condition. The
 * first test leaves all input alone until the match is over, the second presses a key early and
 * then ends the match by a resignation. The game runs against the server, so it is created after
 * it and disposed before it.
 */
using Korvu.Engine.Inputs;
using Korvu.Engine.Text;
using Korvu.Game.Battle.Network;
using Korvu.Game.Screens.MainMenu;
using Korvu.Game.Screens.Results;
using Korvu.Game.Tests.Backend;
using Korvu.Game.Tests.UI;

namespace Korvu.Screens.Tests;

/// <summary>A match goes on without a player who has left his chair.</summary>
public sealed class MissedMatchTests : IDisposable
{
    readonly PrivateServer server = new();
    readonly HeadlessGame game;
    readonly Hands hands;

    public MissedMatchTests()
    {
        game = new HeadlessGame(server, hasCreature: true);
        hands = new Hands(game.World);
    }

    static UIPanelService Panels => Service.Get<UIPanelService>();

    static bool IsTold => Panels.PanelIsActive(Hub_UIPanelIds.MissedMatch);

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    /// <param name="minutes">A long match brings a new level, too, and what comes with it.</param>
    [Theory]
    [InlineData(5, "Hub.MainMenu")]
    [InlineData(60, "CardGame.PostBattle_QuestResults")]
    public void Whoever_was_away_when_his_match_ended_is_told_once_and_until_he_has_read_it(int minutes, string place)
    {
        game.EnterMenu();
        game.EnterFrame();
        Panels.GetPanel<PNL_MainMenu>().UI_SelectNewGameMode(GameModeType.Practice);
        Panels.GetPanel<PNL_MainMenu>().FindMatch();
        // Nobody touches anything until the computer has won, and the results have come and gone.
        game.PlayUntil(static () => GameplayService.gameState.gameStarted, hurry: 10);
        game.PlayUntil(static () => GameplayService.gameState.gameEnded, hurry: 10);
        // Moving the server's clock makes the match count as long without playing longer: after 5
        // minutes the panel appears in the main menu, after 60 at the quest results.
        server.Time.Now += TimeSpan.FromMinutes(minutes);
        // Either outcome ends the wait, so a game that reaches the menu without telling fails at
        // the next assertion.
        game.PlayUntil(static () => MainMenu.IsFree || IsTold, hurry: 10);
        Assert.True(IsTold);
        Assert.Equal(place, GameFSM.FSM.CurrentStatePath);
        var texts = Panels.GetPanel<PNL_MissedMatch>().Object.AllInChildren<TextMesh>().Select(static text => text.Text).ToList();
        Assert.Contains(texts, static text => text.Contains(GameplayService.gameState.currentOpponent!.playerName));
        var gain = ServerService.User.UserPlayerData.userCoreData.playerExperienceData.playerLastExperienceGain;
        Assert.True(gain > 0);
        // This compares whole texts, unlike the search for the opponent's name above: a gain of
        // 120 needs a label that reads exactly "+120 XP".
        Assert.Contains($"+{gain} XP", texts);
        Assert.Single(Panels.GetPanel<PNL_MissedMatch>().Object.AllInChildren<LastBlow>());

        // The key that wakes the screen does not put the news away.
        hands.Press(Key.Enter);
        hands.Rest(2);
        Assert.True(IsTold);
        hands.Press(Key.Enter);
        hands.Rest(1);
        Assert.False(IsTold);
        // Once the news has been read, Tell has nothing left to show and returns false.
        Assert.False(Panels.GetPanel<PNL_MissedMatch>().Tell());
    }

    [Fact]
    public void Whoever_looked_away_from_the_last_blow_alone_is_told_too()
    {
        game.EnterMenu();
        game.EnterFrame();
        Panels.GetPanel<PNL_MainMenu>().UI_SelectNewGameMode(GameModeType.Practice);
        Panels.GetPanel<PNL_MainMenu>().FindMatch();
        game.PlayUntil(static () => GameplayService.gameState.gameStarted, hurry: 10);
        // One key press after the start shows that the player was there for part of the match.
        hands.Press(Key.Space);
        // The resignation carries the player's own photonID, so he loses without the test waiting
        // for the computer to win.
        var defeat = new PlayerResignMessage { photonId = GameplayService.gameState.currentPlayer!.photonID };
        MasterServerManager.Instance!.RaiseNetworkEvent(null, NetworkProtocol.ServerPlayerResign, defeat.SeralizeData(), Korvu.Realtime.ReceiverGroup.MasterClient);
        game.PlayUntil(static () => MainMenu.IsFree || IsTold, hurry: 10);
        Assert.True(IsTold);
    }
}
