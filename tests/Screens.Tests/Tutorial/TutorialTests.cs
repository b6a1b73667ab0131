/*
 * Runs the tutorial and the starts of the game around it against a temporary server, mostly
 * without a window. A test chooses the starting point with completedTutorialStages and
 * playerHasKorvu, starts a HeadlessGame, and lets TutorialPlayer follow the instructions or
 * PlayUntil wait for a state. Tests of a restart or a second device start two games one after the
 * other on the same server. The device folder decides which of the two it is: the same folder
 * continues as the same player, and a new one begins with another account.
 */
using Korvu.Engine.Inputs;
using Korvu.Engine.Windows;
using Korvu.Game.Battle.Network;
using Korvu.Game.Screens.Account;
using Korvu.Game.Screens.Battle.Previews;
using Korvu.Game.Screens.Creation;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Startup;
using Korvu.Game.Tests.Backend;
using Korvu.Game.Tests.UI;
using Korvu.Game.Tutorial;
using Korvu.Game.Tutorial.Overlays;
using Korvu.Records.Calls;
using Korvu.Server;
using Korvu.Server.PlayFab;

namespace Korvu.Screens.Tests.Tutorial;

public sealed class TutorialTests
{
    /// <summary>
    /// The first two runs continue dialogues with a key. The third one taps instead, uses a screen
    /// of 1024 by 768 and tries other actions at each new instruction.
    /// </summary>
    [Theory]
    [InlineData(false, Key.Space)]
    [InlineData(false, Key.Enter)]
    [InlineData(true, null)]
    public void The_tutorial_never_hides_the_object_that_it_explains_and_ends_in_the_menu_with_a_valid_deck(
        bool triesForbiddenActions, Key? continueKey)
    {
        using var server = new TemporaryServer(completedTutorialStages: 0);
        using var game = new HeadlessGame(server, waitForStart: false);
        if (triesForbiddenActions)
            game.World.Screen.Resize(1024, 768);
        var player = new TutorialPlayer(game.World, new PlayerInput(game.World), continueKey);
        player.FollowInstructions(instruction =>
        {
            player.Wait(0.1f);
            // Each visible part of a callout may share no pixel with the area of its target.
            // Callouts without a target have nothing to cover and are skipped.
            foreach (var callout in game.World.FindAll<CalloutOverlay>()
                .Where(static callout => callout.TargetMarker is not null))
                Assert.All(callout.VisibleParts,
                    part =>
                        Assert.True(
                            ScreenAreas.CountPixels(ScreenAreas.GetScreenArea(part)
                                .Intersect(callout.TargetMarker!.GetObjectArea())) == 0,
                            $"'{instruction}' covers the object that it explains."));
            // Comes after the check, because these taps could close the callouts that it looks at.
            if (triesForbiddenActions)
                player.TapAndDragEverything();
        });
        // Reached only if the tutorial came to its end, since FollowInstructions throws when it
        // gets stuck.
        Assert.True(CardService.instance.CurrentPlayerDeck!.IsValid(CardService.instance));
    }

    [Fact]
    public void Neither_releasing_the_hand_card_nor_tapping_the_screen_closes_the_tutorials_card_preview()
    {
        using var server = new TemporaryServer(completedTutorialStages: 1);
        using var game = new HeadlessGame(server, waitForStart: false);
        var input = new PlayerInput(game.World);
        // Plays until the tutorial has opened the preview. FindAll does not find a closed preview.
        new TutorialPlayer(game.World, input)
            .FollowInstructions(stopWhen: () => game.World.FindAll<UI_RuntimeCardPreviewManager>().Any()
                && game.World.FindAll<CalloutOverlay>().Any());
        input.WaitSeconds(1);
        // Single also requires that the hand holds exactly one card view at this point, and fails
        // otherwise.
        var handCardPosition = PlayerInput.GetScreenPosition(
            GameplayService.gameState.currentPlayer!.HandCards.OfType<CardView>().Single().Object.Position);
        // Thirty pressed frames make this a long hold and not a tap; the frame after them releases
        // the card.
        for (var i = 0; i < 30; i++)
            input.RunFrameWithPointer(handCardPosition, isPressed: true);
        input.RunFrameWithPointer(handCardPosition, isPressed: false);
        input.WaitSeconds(1);
        // This is the second way in which the preview could close. The pause after it leaves time
        // for closing, so that a preview on its way out does not pass.
        input.Tap(game.World.Screen.Size / 2);
        input.WaitSeconds(1);
        Assert.Single(game.World.FindAll<UI_RuntimeCardPreviewManager>());
    }

    [Fact]
    public void A_restart_after_the_first_match_continues_where_the_player_receives_the_first_Korvu()
    {
        using var server = new TemporaryServer(completedTutorialStages: 2);
        using var game = new HeadlessGame(server, waitForStart: false);
        var instructions = new List<string>();
        // Without stopWhen the whole rest of the tutorial is played, and the list collects each
        // new instruction in order.
        new TutorialPlayer(game.World, new PlayerInput(game.World)).FollowInstructions(instructions.Add);
        // The player may reveal the Korvu before the first dialogue appears.
        Assert.Equal("Dialogue_Torvik_Korv_Intro_1", instructions.Find(static instruction => instruction != "reveal"));
        Assert.True(CardService.instance.CurrentPlayerDeck!.IsValid(CardService.instance));
    }

    [Fact]
    public void Pressing_Enter_when_the_main_menu_first_opens_does_not_start_matchmaking()
    {
        using var server = new TemporaryServer(completedTutorialStages: 2);
        using var game = new HeadlessGame(server, waitForStart: false);
        // TutorialPlayer presses Enter when the main menu opens.
        new TutorialPlayer(game.World, new PlayerInput(game.World)).FollowInstructions();
        // An Enter that reached the menu's play button would have set a match type by now.
        Assert.Equal(GameModeType.Uninitialised, Service.Get<MatchmakingService>().MatchType);
    }

    [Fact]
    public void A_restart_after_receiving_the_first_Korvu_does_not_create_another_one()
    {
        using var server = new TemporaryServer(completedTutorialStages: 2);
        // The server says that two stages are complete, yet the player already owns a Korvu, as
        // after a stop between receiving it and saving the next stage.
        using var game = new HeadlessGame(server, waitForStart: false, playerHasKorvu: true);
        // Checkpoint 3 shows that the game has moved on by itself from stage 2. Counting earlier
        // could miss a second Korvu that is still to be created.
        game.PlayUntil(static () => GameFSM.FSMReady && GameFSM.FSM.CurrentStatePath == "Hub.MainMenu"
            && FTUEService.CheckCurrentCheckpoint() == 3, speed: 5);
        Assert.Equal(1, KorvuService.instance.NumOwnedActiveKorvus);
    }

    [Fact]
    public void A_restart_during_the_results_of_the_first_match_does_not_repeat_the_match()
    {
        // Both games use this folder, so the second one starts as the same player on the same
        // device.
        var deviceFolder = Directory.CreateTempSubdirectory("korvu-device-").FullName;
        using var server = new TemporaryServer(completedTutorialStages: 1);
        using (var game = new HeadlessGame(server, deviceFolder, waitForStart: false))
        {
            game.PlayUntil(() => GameNetworkClient.Instance.IsAlive() && GameplayService.gameState.gameStarted);
            // Opens the results directly, which spares the test from playing the match to its end.
            Service.Get<UIPanelService>().ShowOnly(CardGame_UIPanelIds.FTUE_PostBattle_ResultsPopup);
            // Asks the server until it has stored checkpoint 2. If the game closed before that,
            // the next start would rightly repeat the match.
            game.PlayUntil(() =>
                game.Wait(PlayFabServerAdapter.CallAsync(new GetStatistics([UserStatisticKeys.FTUECheckpointKey])))
                    is [{ Value: 2 }]);
        }
        using (var game = new HeadlessGame(server, deviceFolder, waitForStart: false))
        {
            game.PlayUntil(static () => GameFSM.FSMReady
                && GameFSM.FSM.CurrentStatePath.StartsWith("Hub", StringComparison.Ordinal));
            // Still 2 after the restart: the first match counts as done, and nothing further has
            // been skipped.
            Assert.Equal(2, FTUEService.CheckCurrentCheckpoint());
        }
        Directory.Delete(deviceFolder, recursive: true);
    }

    [Fact]
    public void A_new_Korvu_that_was_not_revealed_appears_at_the_next_start_of_the_game_before_the_menu()
    {
        var deviceFolder = Directory.CreateTempSubdirectory("korvu-device-").FullName;
        using var server = new TemporaryServer();
        // Declared outside the first game, because the second one has to look for the same Korvu.
        int unrevealedKorvuId;
        using (var game = new HeadlessGame(server, deviceFolder, playerHasKorvu: true))
        {
            game.WaitForMainMenu();
            // Creates the Korvu on the server only; the game closes without having shown it.
            unrevealedKorvuId = game.Wait(ServerService.User.CreateKorvu())!.newKorvuID;
        }
        using (var game = new HeadlessGame(server, deviceFolder))
        {
            game.PlayUntil(static () => GameFSM.FSM.CurrentStatePath == "Hub.KavomariCreation", speed: 5);
            // The state is entered before the Korvu is there, so the panel is awaited separately.
            game.PlayUntil(static () => Service.Get<UIPanelService>()
                .GetPanel<PNL_KavomariCreation>().korvuAppreance is { HasKorvu: true });
            // One Korvu comes from playerHasKorvu and the other was created above. A third would
            // mean that the start had created one of its own.
            Assert.Equal(2, KorvuService.instance.korvuInventoryItems.allKorvuIDDictionary.Count);
            Assert.Contains(unrevealedKorvuId, KorvuService.instance.korvuInventoryItems.allKorvuIDDictionary.Keys);
            // Reveals the Korvu and leaves the page; the loop ends in the main menu.
            new TutorialPlayer(game.World, new PlayerInput(game.World)).FollowInstructions();
            game.PlayUntil(static () => FSM_Hub.MenuIsReady);
            Assert.True(Service.Get<UIPanelService>().PanelIsActive(General_UIPanelIds.NavBar));
        }
        Directory.Delete(deviceFolder, recursive: true);
    }

    [Fact]
    public void Signing_in_to_an_account_with_an_unrevealed_Korvu_shows_the_Korvu()
    {
        // The first game links these details to its account, and the second one signs in with
        // them.
        var signInDetails = new UserSigninDetails("momo@example.org", "biscuits for all");
        var testFolder = Directory.CreateTempSubdirectory("korvu-devices-");
        using var server = new TemporaryServer();
        // Separate folders stand for separate devices, so the second game does not know the
        // account of the first.
        using (var game = new HeadlessGame(server, Path.Combine(testFolder.FullName, "old"), playerHasKorvu: true))
        {
            game.WaitForMainMenu();
            Assert.True(game.Wait(ServerService.Server.Authentication.LinkService(
                LinkingServices.PlayFab, signInDetails)).Success);
            // Created after linking and not revealed, so it waits on the account that the second
            // game will join.
            Assert.NotNull(game.Wait(ServerService.User.CreateKorvu()));
        }
        using (var game = new HeadlessGame(server, Path.Combine(testFolder.FullName, "new"), playerHasKorvu: true))
        {
            game.WaitForMainMenu();
            // Makes sure that the change seen below comes from signing in.
            Assert.False(FSM_Hub.accountLinked);
            Service.Get<UIPanelService>().GetPanel<PNL_AccountSwitching>()
                .UI_OnEmailLinkSubmit(new EmailValidationResult { validatedSigninDetails = signInDetails });
            // The new device already has a Korvu of its own, so this page can appear only because
            // of the other account.
            game.PlayUntil(static () => GameFSM.FSM.CurrentStatePath == "Hub.KavomariCreation", speed: 5);
            Assert.True(FSM_Hub.accountLinked);
        }
        testFolder.Delete(recursive: true);
    }

    [Fact]
    public void Signing_in_to_an_existing_account_skips_the_tutorial()
    {
        var signInDetails = new UserSigninDetails("momo@example.org", "biscuits for all");
        var testFolder = Directory.CreateTempSubdirectory("korvu-devices-");
        using var server = new TemporaryServer(completedTutorialStages: 0);
        // The old account gets a name and a link to the sign-in details, but plays no part of the
        // tutorial here.
        using (var game = new HeadlessGame(server, Path.Combine(testFolder.FullName, "old")))
        {
            Assert.True(game.Wait(ServerService.User.UpdateUserDisplayName("Momo")).Success);
            Assert.True(game.Wait(ServerService.Server.Authentication.LinkService(
                LinkingServices.PlayFab, signInDetails)).Success);
        }
        using (var game = new HeadlessGame(server, Path.Combine(testFolder.FullName, "new"), waitForStart: false))
        {
            var player = new TutorialPlayer(game.World, new PlayerInput(game.World));
            // Stops as soon as the panel is fully open. TutorialPlayer would otherwise enter a
            // name and create a new account.
            player.FollowInstructions(stopWhen: () => game.World.FindAll<PNL_AccountCreation>()
                .Any(static panel => panel.CurrentState == UIPanel.PanelOnState));
            Service.Get<UIPanelService>().GetPanel<PNL_AccountCreation>()
                .UI_OnEmailLinkSubmit(new EmailValidationResult { validatedSigninDetails = signInDetails });
            // HasCompletedFTUE must become true without a further instruction being followed.
            game.PlayUntil(() => GameFSM.FSM.CurrentState?.Name == "Hub" && FTUEService.HasCompletedFTUE);
            // The name was given on the old device, so it proves that the old account was loaded
            // and not a new one.
            Assert.Equal("Momo", ServerService.User.UserData.DisplayNameAdjusted);
        }
        testFolder.Delete(recursive: true);
    }

    /// <summary>
    /// Passes when FollowInstructions reaches the end without a timeout. The pictures are for
    /// people to look at and are not compared.
    /// </summary>
    [Fact]
    public void The_tutorial_works_with_the_real_mouse_pointer()
    {
        using var server = new TemporaryServer(completedTutorialStages: 0);
        using var world = new World();
        using var window = new GameWindow(world, width: 1280, height: 720) { DrawsFrames = false };
        LocalisationSetup.ConnectTextsTo(world);
        GameStarter.Start(world, Task.FromResult(server.Address));
        // On Linux, frames run through the window and the pointer of the system is moved, so input
        // takes the way of a real mouse. Elsewhere the input is simulated.
        var player = new TutorialPlayer(world,
            OperatingSystem.IsLinux() ? new PlayerInput(world, window.RunFrame, SystemPointer.SetState)
                : new PlayerInput(world));
        var pictureNumber = 0;
        player.FollowInstructions(instruction =>
        {
            player.Wait(2);
            // English comes last, so the game goes on in English after the pictures.
            foreach (var language in (ReadOnlySpan<LocLanguages>)[LocLanguages.German, LocLanguages.English])
            {
                LocManager.SetLanguage(language);
                player.Wait(1.5f);
                // Instruction "name" with number 3 gives 03-name-German.png and
                // 03-name-English.png.
                window.SaveScreenshot(Path.Combine(AppContext.BaseDirectory, "pictures", "tutorial",
                    $"{pictureNumber:00}-{instruction}-{language}.png"));
            }
            // Counts instructions, not pictures, so both languages share a number and the files
            // sort in the order of play.
            pictureNumber++;
        });
    }
}
