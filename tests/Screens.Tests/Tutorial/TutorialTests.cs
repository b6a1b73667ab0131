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
    [Theory]
    [InlineData(false, Key.Space)]
    [InlineData(false, Key.Enter)]
    [InlineData(true, null)]
    public void The_tutorial_ends_in_the_hub_with_a_deck_whatever_the_player_tries(bool fidgets, Key? turnsPages)
    {
        using var server = new PrivateServer(lessons: 0);
        using var game = new HeadlessGame(server, waitForStart: false);
        // Where a window is less wide, things lie elsewhere.
        if (fidgets)
            game.World.Screen.Resize(1024, 768);
        var pupil = new Pupil(game.World, new Hands(game.World), turnsPages);
        pupil.Learn(lesson =>
        {
            pupil.Watch(0.1f);
            foreach (var callout in game.World.FindAll<CalloutOverlay>()
                .Where(static callout => callout.FollowedMarker is not null))
                Assert.All(callout.Parts,
                    part =>
                        Assert.True(
                            ScreenAreas.SizeOf(ScreenAreas.Of(part)
                                .Intersect(callout.FollowedMarker!.GetSubjectSS())) == 0,
                            $"'{lesson}' covers what it speaks of."));
            if (fidgets)
                pupil.Fidget();
        });
        Assert.True(CardService.instance.CurrentPlayerDeck!.IsValid(CardService.instance));
    }

    [Fact]
    public void The_explained_card_stays_open_when_the_player_touches_the_hand()
    {
        using var server = new PrivateServer(lessons: 1);
        using var game = new HeadlessGame(server, waitForStart: false);
        var hands = new Hands(game.World);
        new Pupil(game.World, hands)
            .Learn(isOver: () => game.World.FindAll<UI_RuntimeCardPreviewManager>().Any()
                && game.World.FindAll<CalloutOverlay>().Any());
        hands.Rest(1);
        var card = Hands.OnTable(GameplayService.gameState.currentPlayer!.HandCards.OfType<CardView>()
            .Single().Object.Position);
        for (var i = 0; i < 30; i++)
            hands.Hold(card, true);
        hands.Hold(card, false);
        hands.Rest(1);
        hands.Tap(game.World.Screen.Size / 2);
        hands.Rest(1);
        Assert.Single(game.World.FindAll<UI_RuntimeCardPreviewManager>());
    }

    [Fact]
    public void After_the_first_match_a_restart_continues_with_the_first_creature()
    {
        using var server = new PrivateServer(lessons: 2);
        using var game = new HeadlessGame(server, waitForStart: false);
        var lessons = new List<string>();
        new Pupil(game.World, new Hands(game.World)).Learn(lessons.Add);
        // Who is quick touches the creature before the master has begun to speak.
        Assert.Equal("Dialogue_Torvik_Korv_Intro_1", lessons.Find(static lesson => lesson != "reveal"));
        Assert.True(CardService.instance.CurrentPlayerDeck!.IsValid(CardService.instance));
        // Nor does the menu look for an opponent before he has spoken there.
        Assert.Equal(GameModeType.Uninitialised, Service.Get<MatchmakingService>().MatchType);
    }

    [Fact]
    public void A_restart_during_the_first_pack_does_not_charge_for_another_creature()
    {
        using var server = new PrivateServer(lessons: 2);
        using var game = new HeadlessGame(server, waitForStart: false, hasCreature: true);
        game.PlayUntil(static () => GameFSM.FSMReady && GameFSM.FSM.CurrentStatePath == "Hub.MainMenu"
            && FTUEService.CheckCurrentCheckpoint() == 3, hurry: 5);
        Assert.Equal(1, KorvuService.instance.NumOwnedActiveKorvus);
    }

    [Fact]
    public void A_restart_during_the_results_does_not_repeat_the_first_match()
    {
        var device = Directory.CreateTempSubdirectory("korvu-device-").FullName;
        using var server = new PrivateServer(lessons: 1);
        using (var game = new HeadlessGame(server, device, waitForStart: false))
        {
            game.PlayUntil(() => GameNetworkClient.Instance.IsAlive() && GameplayService.gameState.gameStarted);
            Service.Get<UIPanelService>().ShowOnly(CardGame_UIPanelIds.FTUE_PostBattle_ResultsPopup);
            game.PlayUntil(() =>
                game.Play(PlayFabServerAdapter.CallAsync(new GetStatistics([UserStatisticKeys.FTUECheckpointKey]))) is [{ Value: 2 }]);
        }
        using (var game = new HeadlessGame(server, device, waitForStart: false))
        {
            game.PlayUntil(static () => GameFSM.FSMReady
                && GameFSM.FSM.CurrentStatePath.StartsWith("Hub", StringComparison.Ordinal));
            Assert.Equal(2, FTUEService.CheckCurrentCheckpoint());
        }
        Directory.Delete(device, recursive: true);
    }

    [Fact]
    public void A_creature_that_was_not_revealed_is_revealed_at_the_next_start()
    {
        var device = Directory.CreateTempSubdirectory("korvu-device-").FullName;
        using var house = new PrivateServer();
        int known;
        using (var before = new HeadlessGame(house, device, hasCreature: true))
        {
            before.EnterMenu();
            known = before.Play(ServerService.User.CreateKorvu())!.newKorvuID;
        }
        using (var game = new HeadlessGame(house, device))
        {
            game.PlayUntil(static () => GameFSM.FSM.CurrentStatePath == "Hub.KavomariCreation", hurry: 5);
            game.PlayUntil(static () => Service.Get<UIPanelService>()
                .GetPanel<PNL_KavomariCreation>().korvuAppreance is { HasCreature: true });
            Assert.Equal(2, KorvuService.instance.korvuInventoryItems.allKorvuIDDictionary.Count);
            Assert.Contains(known, KorvuService.instance.korvuInventoryItems.allKorvuIDDictionary.Keys);
            new Pupil(game.World, new Hands(game.World)).Learn();
            game.PlayUntil(static () => FSM_Hub.MenuIsReady);
            Assert.True(Service.Get<UIPanelService>().PanelIsActive(General_UIPanelIds.NavBar));
        }
        Directory.Delete(device, recursive: true);
    }

    [Fact]
    public void Another_account_continues_the_tutorial_where_it_was_left()
    {
        var details = new UserSigninDetails("momo@example.org", "biscuits for all");
        var devices = Directory.CreateTempSubdirectory("korvu-devices-");
        using var server = new PrivateServer();
        using (var game = new HeadlessGame(server, Path.Combine(devices.FullName, "old"), hasCreature: true))
        {
            game.EnterMenu();
            Assert.True(game.Play(ServerService.Server.Authentication.LinkService(
                LinkingServices.PlayFab, details)).Success);
            Assert.NotNull(game.Play(ServerService.User.CreateKorvu()));
        }
        using (var game = new HeadlessGame(server, Path.Combine(devices.FullName, "new"), hasCreature: true))
        {
            game.EnterMenu();
            Assert.False(FSM_Hub.accountLinked);
            Service.Get<UIPanelService>().GetPanel<PNL_AccountSwitching>()
                .UI_OnEmailLinkSubmit(new EmailValidationResult { validatedSigninDetails = details });
            game.PlayUntil(static () => GameFSM.FSM.CurrentStatePath == "Hub.KavomariCreation", hurry: 5);
            Assert.True(FSM_Hub.accountLinked);
        }
        devices.Delete(recursive: true);
    }

    [Fact]
    public void Signing_in_to_an_existing_account_skips_the_tutorial()
    {
        var details = new UserSigninDetails("momo@example.org", "biscuits for all");
        var devices = Directory.CreateTempSubdirectory("korvu-devices-");
        using var server = new PrivateServer(lessons: 0);
        using (var game = new HeadlessGame(server, Path.Combine(devices.FullName, "old")))
        {
            Assert.True(game.Play(ServerService.User.UpdateUserDisplayName("Momo")).Success);
            Assert.True(game.Play(ServerService.Server.Authentication.LinkService(
                LinkingServices.PlayFab, details)).Success);
        }
        using (var game = new HeadlessGame(server, Path.Combine(devices.FullName, "new"), waitForStart: false))
        {
            var pupil = new Pupil(game.World, new Hands(game.World));
            pupil.Learn(isOver: () => game.World.FindAll<PNL_AccountCreation>()
                .Any(static panel => panel.CurrentState == UIPanel.PanelOnState));
            Service.Get<UIPanelService>().GetPanel<PNL_AccountCreation>()
                .UI_OnEmailLinkSubmit(new EmailValidationResult { validatedSigninDetails = details });
            game.PlayUntil(() => GameFSM.FSM.CurrentState?.Name == "Hub" && FTUEService.HasCompletedFTUE);
            Assert.Equal("Momo", ServerService.User.UserData.DisplayNameAdjusted);
        }
        devices.Delete(recursive: true);
    }

    [Fact]
    public void Every_step_looks_well_and_can_be_done_with_a_mouse()
    {
        using var server = new PrivateServer(lessons: 0);
        using var world = new World();
        using var window = new GameWindow(world, width: 1280, height: 720) { DrawsFrames = false };
        TextLookup.Connect(world);
        InitScene.Open(world, Task.FromResult(server.Address));
        var pupil = new Pupil(world,
            OperatingSystem.IsLinux() ? new Hands(world, window.Step, RealPointer.Point) : new Hands(world));
        var picture = 0;
        pupil.Learn(lesson =>
        {
            pupil.Watch(2);
            foreach (var language in (ReadOnlySpan<LocLanguages>)[LocLanguages.German, LocLanguages.English])
            {
                LocManager.SetLanguage(language);
                pupil.Watch(1.5f);
                window.Save(Path.Combine(AppContext.BaseDirectory, "pictures", "tutorial",
                    $"{picture:00}-{lesson}-{language}.png"));
            }
            picture++;
        });
    }
}
