/*
 * Follows the question about analytics through one game session: it must not appear before the
 * first match or right after a victory, must return if it was closed without an answer, and must
 * decide whether anything is written. The steps build on each other in one running game, and the
 * analytics file in a temporary folder shows the result.
 */
using Korvu.Analytics;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.Popups;
using Quorvell.Analytics;
using Quorvell.Privacy;

namespace Korvu.Game.Tests.Backend;

public sealed class ConsentTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("korvu-analytics-").FullName;

    public void Dispose()
    {
        // The destination is static and would otherwise still point into the deleted folder.
        AnalyticsManager.Destination = null;
        Directory.Delete(folder, recursive: true);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_game_asks_after_the_first_match_and_records_only_if_the_player_agrees(bool agrees)
    {
        // Consent is passed as a function, so an answer given later in the test still counts for
        // this file.
        var analyticsFile = AnalyticsManager.Destination = new AnalyticsFile(Path.Combine(folder, "analytics"),
            () => TrackingConsent.IsGranted);
        using var server = new TemporaryServer();
        using var game = new HeadlessGame(server, playerHasKorvu: true);
        var panels = Service.Get<UIPanelService>();
        game.WaitForMainMenu();
        var consentPopup = panels.GetPanel<PNL_YesNoPopup>(General_UIPanelIds.YesNo);
        game.PlayUntil(() => FSM_Hub.MenuIsReady);
        // 100 frames of 0.05 seconds give the popup five seconds of game time in which it could
        // wrongly appear.
        for (var i = 0; i < 100; i++)
            game.World.RunFrame(0.05f);
        Assert.False(consentPopup.Object.IsActive, "The question appeared before the first match.");
        FSM_Hub.HasJustWon = true;
        game.Wait(ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(
            AzureFunctionKeys.SetGameStartTime, _generatePlayStreamEvent: false));
        game.Wait(ServerService.User.UserPlayerData.EndMatchResults(new()
        {
            korvuID = KorvuService.instance.GetFullKorvuInventoryItemList()[0].playfabData.kavomariID,
            // The ids of the computer's Korvu start at 10,000.
            opponentName = "Master", opponentKorvuId = 10_001,
        }));
        for (var i = 0; i < 100; i++)
            game.World.RunFrame(0.05f);
        Assert.False(consentPopup.Object.IsActive, "The question appeared directly after a victory.");
        // Leaving the menu and coming back ends the moment after the victory, so now the question
        // is due.
        FSM_Hub.FSM.ChangeState("Quests");
        FSM_Hub.FSM.ChangeState("MainMenu");
        game.PlayUntil(() => consentPopup.CurrentState == UIPanel.PanelOnState, speed: 5);
        Assert.False(FSM_Hub.MayShowNextPrompt, "The menu would ask another question directly after this one.");

        // Hiding the panel presses neither button. The question therefore remains open and has to
        // come back.
        panels.Hide(consentPopup.PanelId);
        game.PlayUntil(() => consentPopup.CurrentState == UIPanel.PanelOffState, speed: 5);
        game.PlayUntil(() => consentPopup.CurrentState == UIPanel.PanelOnState, speed: 5);
        // The folder is checked instead of the file, so even an empty folder created too early is
        // noticed.
        Assert.False(Directory.Exists(Path.GetDirectoryName(analyticsFile.Path)),
            "The game recorded something before the player agreed.");

        if (agrees)
            consentPopup.OnYesButtonPressed();
        else
            consentPopup.OnNoButtonPressed();
        game.PlayUntil(() => consentPopup.CurrentState == UIPanel.PanelOffState, speed: 5);
        AnalyticsService.LogButtonPressed($"A button {agrees}");
        // Without consent the file may not exist at all, so its existence is tested before it is
        // read.
        Assert.Equal(agrees, File.Exists(analyticsFile.Path)
            && File.ReadAllText(analyticsFile.Path).Contains("A button"));
    }
}
