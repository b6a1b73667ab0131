using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.Settings;
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server;
using Korvu.Server.PlayFab;
using Quorvell.Server;

namespace Korvu.Game.Tests.Backend;

/// <summary>
/// Tests that the game never hangs, never shows wrong data, and recovers by itself, whatever the server answers.
/// </summary>
public sealed class FaultTests : IDisposable
{
    static readonly UserSigninDetails SignInDetails = new("momo@example.org", "biscuits for all");

    readonly PrivateServer server = new();
    readonly List<string> log = [];
    HeadlessGame game = null!;
    string yuki = "", taro = "";

    public FaultTests()
    {
        Log.Written += OnLogWritten;
        // Delayed answers must not arrive before the test ends the fault.
        server.Faults.MaximumDelay = TimeSpan.FromMinutes(1);
    }

    static UserPlayerHolder Player => ServerService.User.UserPlayerData;

    static CardService Cards => CardService.instance;

    static KorvuService Creatures => KorvuService.instance;

    static SocialsService Socials => Service.Get<SocialsService>();

    static PlayFabAuthenticationAdapter Authentication => ServerService.Server.Authentication;

    public void Dispose()
    {
        Log.Written -= OnLogWritten;
        game.Dispose();
        server.Dispose();
    }

    void OnLogWritten(Engine.Diagnostics.LogLevel level, string line) => log.Add(line);

    /// <summary>
    /// All requests that a screen can make. Each of them is possible after the ones before it. The result says whether
    /// the game reported success.
    /// </summary>
    (string Name, Func<Task<bool>> SendRequest)[] CreateRequests(int korvu) =>
    [
        ("deck", AsRequest(() => Cards.AddNewDeckToData(Cards.CreateNewDeck(korvu, addCards: true)))),
        ("craft", AsRequest(() =>
            Cards.SaveCardCraftingAction([new CardIDData(GetAffordableCard(), false, "", false)], [1]))),
        ("burn",
            AsRequest(() => Cards.SaveCardDismantlingAction(
                [new CardIDData(Cards.userDecks.FirstOrDefault()?.cards[0].id ?? GetOwnedCard(), "")], [1]))),
        ("pack",
            AsRequest(() => Player.OpenPack(new OpenPackRequest { packItemID = "sc_korvu_cardpack", amount = 1 }))),
        ("shop", AsRequest(() => ServerService.Shop.PurchaseItem("sc_korvu_cardpack1"))),
        ("name",
            AsRequest(() =>
                Creatures.UpdateKorvuName(new SimpleKorvuItem(Creatures.GetFullKorvuItemFromInventory(korvu)!) { name =
                    "Biscuit" }))),
        ("match",
            AsRequest(() => Player.EndMatchResults(new EndMatchRequestData
            {
                victory = true, korvuID = korvu, opponentName = "Master", opponentKorvuId = 10_001,
            }))),
        ("chest",
            AsRequest(() =>
                Player.StartUnlockingChest(Player.UserTrackedChests.allKorvuChestsData.Values.First().allChests[0]))),
        ("open",
            AsRequest(() =>
                Player.UnlockChestReward(Player.UserTrackedChests.allKorvuChestsData.Values.First().allChests[0]))),
        ("tutorial chest", AsRequest(Player.GrantFTUEChest)),
        ("claim",
            AsRequest(() => Player.ClaimQuestReward(GetQuests()
                .First(quest => !quest.claimed && quest.currentAmount >= quest.playfabQuestData!.requiredAmount)))),
        ("reroll",
            AsRequest(() =>
                Player.RerollQuest(new RerollQuestRequestData(0,
                    Player.UserTrackedQuests.allQuests[0].allActiveQuests.Values.First().playfabQuestData!.questID,
                    false)))),
        ("quest debugging", AsRequest(() => Player.UpdateQuestsDebug(new UpdateQuestDataDebug([], [])))),
        ("recruit", AsRequest(() => ServerService.User.CreateKorvu())),
        ("discipline", AsRequest(() => ServerService.User.DisciplineSelection(CreateDisciplineChoice()))),
        ("retire", AsRequest(() => Creatures.RemoveKorvu(FindSecondCreature(korvu)))),
        ("activate", AsRequest(() => Creatures.MoveKorvuToActive(FindSecondCreature(korvu)))),
        ("news", async () =>
        {
            await FSM_Hub.DisplayCommunityMessage();
            return Service.Get<UIPanelService>().PanelIsActive(Hub_UIPanelIds.CommunityMessagePopup);
        }),
        ("account's name", async () => (await ServerService.User.UpdateUserDisplayName("Momo")).Success),
        ("e-mail", async () => (await Authentication.LinkService(LinkingServices.PlayFab, SignInDetails)).Success),
        ("forgotten password", async () => (await Authentication.SendRecoveryEmail(SignInDetails.username)).Success),
        ("sign-in", async () =>
            (await Authentication.SigninWithAuthenticator(AuthenticationServices.PlayFab, SignInDetails)).Success),
        ("accept friend request", () => SendSocialRequest(yuki, Socials.AcceptFriendRequest)),
        ("decline friend request", () => SendSocialRequest(taro, Socials.DeclineFriendRequest)),
        ("friend by name", () => SendSocialRequest((yes, no) => Socials.SendFriendRequestByName("Kiko#7", yes, no))),
        ("friend by link", async () => await Socials.GetPlayerFriendDeepLink() is not null),
        ("challenge", () => SendSocialRequest(yuki, Socials.ChallengeFriend)),
        ("block", () => SendSocialRequest(yuki, Socials.BlockUser)),
        ("unblock", async () => Socials.BlockList.GetBlockedUser(yuki) is { } blocked
            && await SendSocialRequest((yes, no) => Socials.UnblockUser(blocked, yes, no))),
        ("remove friend", () => SendSocialRequest(yuki, Socials.RemoveFriend)),
    ];

    /// <summary>Requests that the game makes in the background without waiting for the answers.</summary>
    static Task[] SendBackgroundRequests()
    {
        StatisticsService.instance!.AddToStatistic(UserStatisticKeys.SuspiciousActivity, 1);
        StatisticsService.instance.PushStatsToPlayFab();
        Service.Get<NotificationService>().PollNotifications();
        Service.Get<NotificationService>().PruneNotifications();
        Socials.SyncSocials();
        ServerService.SendLanguageToPlayfab();
        ServerService.Server.UpdateServerUTCTime();
        new MatchAccount().SetGameStartTime();
        return
        [
            Player.StartedRankedGame(), Player.CheckUserRankedDisconnectData(),
            Player.SetUserTimeZone(), Player.GetQuestData(),
            ServerService.Server.Social.UpdateFriendGameState(Quorvell.Server.FriendGameState.InMenus),
            ServerService.Server.Social.ConsumeDeepLink("nothing"),
            ServerService.Server.Social.GetMatchRoom("nowhere"), ServerService.User.FetchPlayerProfile(),
            ServerService.User.FetchPlayerStatistics(),
        ];
    }

    static Func<Task<bool>> AsRequest(Func<Task> call) => () => ServerCall.Run(call);

    static Task<bool> SendSocialRequest(Action<Action, Action<int>> request)
    {
        var answer = MainThread.NewCompletion<bool>();
        request(() => answer.SetResult(true), _ => answer.SetResult(false));
        return answer.Task;
    }

    /// <summary>Returns false if the other player is not in the friends list.</summary>
    static async Task<bool> SendSocialRequest(string player, Action<IFriend, Action, Action<int>> request) =>
        Socials.FriendsList.Find(friend => friend.Id == player) is { } friend
        && await SendSocialRequest((yes, no) => request(friend, yes, no));

    /// <summary>
    /// Creates another player, who sends this player a friend request, and returns the other player's id.
    /// </summary>
    string AddOtherPlayer(string name)
    {
        using var connection = new BackendConnection(server.Address);
        game.Wait(connection.CallAsync(new SignInWithDevice($"The device of {name}", CreateAccount: true)));
        game.Wait(connection.CallAsync(new SetDisplayName(name + "#7")));
        if (name != "Kiko")
            game.Wait(connection.TryCallFunctionAsync(AzureFunctionKeys.SendFriendRequest,
                new FriendRequestData { userID = ServerService.User.UserData.UserMasterId }));
        return connection.Session!.PlayerId;
    }

    static SelectDisciplineRequestData CreateDisciplineChoice()
    {
        var unfinished = Player.userKorvuCollectionData.Values.SelectMany(block => block.Values)
            .First(creature => !creature.hasCompletedKorvuCreation);
        return new()
        {
            korvuID = unfinished.kavomariID, disciplineID = unfinished.diciplineID > 0 ? unfinished.diciplineID
            : (int)DisciplineEnum.Raderidaz
        };
    }

    static SimpleKorvuItem FindSecondCreature(int first) =>
        Creatures.GetSimpleKorvuInventoryItemList().First(creature => creature.korvuID != first);

    static IEnumerable<AllTrackedQuestData.TrackedQuestData> GetQuests() =>
        Player.UserTrackedQuests.allQuests.Values.SelectMany(period => period.allActiveQuests.Values);

    static CardID GetOwnedCard() =>
        new(Cards.inventoryCards.allInventoryDataList[0].playfabInventoryCardData!.itemId, false);

    static int GetAffordableCard() =>
        Cards.catalogCards.allCatalogDataList.First(entry => Cards.GetNumOwnedCards(entry.id) == 0
            && Cards.CanAffordToCraftCard(entry.id)).id.id;

    [Fact]
    public void Every_request_survives_every_fault()
    {
        game = new HeadlessGame(server);
        var korvu = game.MeetFirstCreature();
        game.Wait(ServerService.User.DisciplineSelection(new SelectDisciplineRequestData
        {
            korvuID = korvu, disciplineID = (int)DisciplineEnum.Raderidaz,
        }));
        game.Wait(ServerService.Server.Inventory.GrantVirtualCurrencyAsync(VirtualCurrencies.Zozove, 1000));
        game.Wait(ServerService.RefreshPlayer());
        game.Wait(ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(
            AzureFunctionKeys.SetGameStartTime, false));
        server.Time.Now += TimeSpan.FromMinutes(8);
        var last = GetQuests().Last().playfabQuestData!;
        QuestsService.instance.UpdateQuestData(last.trackedStat, last.requiredAmount);
        game.Wait(QuestsService.instance.SendUpdatedTrackedQuestData());

        (yuki, taro, _) = (AddOtherPlayer("Yuki"), AddOtherPlayer("Taro"), AddOtherPlayer("Kiko"));
        game.Wait(Socials.RefreshFriendsList());

        foreach (var (name, sendRequest) in CreateRequests(korvu))
        {
            foreach (var fault in Enum.GetValues<Fault>().Except([Fault.None, Fault.Slow, Fault.AnswerLost]))
                AssertFails(fault);
            server.Faults.Fault = Fault.None;
            AssertRecovers(name);

            // The server carries out this request although its answer is lost. A request that is possible only once
            // cannot succeed after this.
            AssertFails(Fault.AnswerLost);
            server.Faults.Fault = Fault.None;
            AssertRecovers($"{name} with a lost answer");

            // The game must continue to run while an answer is delayed.
            server.Faults.Fault = Fault.Slow;
            var pendingRequest = sendRequest();
            game.PlayUntil(() => server.Faults.PendingAnswers > 0 || pendingRequest.IsCompleted);
            var start = game.World.Clock.Now;
            game.PlayUntil(() => game.World.Clock.Now > start + 5, speed: 100);
            server.Faults.Fault = Fault.None;
            game.Wait(pendingRequest);
            AssertRecovers(name);

            void AssertFails(Fault fault)
            {
                var before = PlayerSnapshot.FromGame();
                server.Faults.Fault = fault;
                Assert.False(game.Wait(sendRequest()), $"{name} with {fault}");
                Assert.True(before.SequenceEqual(PlayerSnapshot.FromGame()), $"{name} with {fault} changed something");
                Assert.False(Service.Get<UIPanelService>().PanelIsActive(General_UIPanelIds.WaitForServer));
            }
        }

        // Here the connection breaks after the server has carried out the request, before the game has read the new
        // data.
        Assert.True(game.Wait(Creatures.RemoveKorvu(FindSecondCreature(korvu))));
        foreach (var (name, sendRequest) in CreateRequests(korvu)
            .Where(call => call.Name is "match" or "activate" or "sign-in"))
        {
            (server.Faults.CallsBeforeFault, server.Faults.Fault) = (1, Fault.Unreachable);
            game.Wait(sendRequest());
            server.Faults.Fault = Fault.None;
            AssertRecovers($"{name} after a connection lost in between");
        }
        Assert.NotNull(Player.userKorvuSlotsData.allActiveSlots.Find(slot =>
            slot.korvuID == FindSecondCreature(korvu).korvuID));

        foreach (var fault in Enum.GetValues<Fault>().Except([Fault.Slow]))
        {
            server.Faults.Fault = fault;
            game.Wait(Task.WhenAll(SendBackgroundRequests()));
        }
        server.Faults.Fault = Fault.None;
        AssertRecovers("background requests");

        var settings = Service.Get<UIPanelService>().GetPanel<PNL_Settings>();
        settings.Show();
        settings.UI_DeleteAccountButtonPressed();
        game.PlayUntil(() => settings.timeRemainingToDelete < 1, speed: 20);
        foreach (var fault in Enum.GetValues<Fault>()
            .Except([Fault.None, Fault.Slow, Fault.AnswerLost]).Append(Fault.None))
        {
            server.Faults.Fault = fault;
            game.Wait(settings.DeletePlayfabAccount());
            Assert.Equal(fault == Fault.None, game.World.QuitRequested);
        }
        Assert.DoesNotContain(log, line => line.Contains("   at "));
    }

    [Fact]
    public void The_game_waits_until_the_maintenance_of_the_server_is_over()
    {
        game = new HeadlessGame(server, hasCreature: true);
        var status = game.World.Find<ServerStatusManager>()!;
        var closed = status.MaintenanceModeStatus(new ServerStatusData
        {
            MaintenanceModeEnabled = true, StartTime = DateTime.UtcNow.AddHours(-1),
        });
        var panels = Service.Get<UIPanelService>();
        game.PlayUntil(() => panels.PanelIsActive(General_UIPanelIds.GameStatus) && game.World.Clock.Scale == 0);
        // The server is already open again, so the game continues after its next check.
        game.PlayUntil(() => closed.IsCompleted && !panels.PanelIsActive(General_UIPanelIds.GameStatus), speed: 20);
        Assert.Equal(1, game.World.Clock.Scale);
    }

    [Theory]
    [InlineData(Fault.Unreachable)]
    [InlineData(Fault.InvalidAnswer)]
    [InlineData(Fault.NullAnswer)]
    [InlineData(Fault.ServerFull)]
    public void A_game_that_starts_without_a_server_continues_when_the_server_is_reachable(Fault fault)
    {
        server.Faults.Fault = fault;
        game = new HeadlessGame(server, waitForStart: false);
        var start = game.World.Clock.RealNow;
        game.PlayUntil(() => game.World.Clock.RealNow > start + 3, speed: 10);
        Assert.False(ServerService.UserSignedIn);
        server.Faults.Fault = Fault.None;
        game.PlayUntil(() => GameFrameworkBootstrapper.FrameworkInitialised, speed: 5);
        Assert.True(ServerService.UserSignedIn);
        Assert.DoesNotContain(log, line => line.Contains("   at "));
    }

    [Fact]
    public void A_game_that_could_not_read_the_tutorial_progress_tries_again()
    {
        (server.Faults.AffectedCall, server.Faults.Fault) = (nameof(GetStatistics), Fault.Unreachable);
        game = new HeadlessGame(server, waitForStart: false);
        game.PlayUntil(() => ServerService.UserSignedIn);
        server.Faults.Fault = Fault.None;
        game.PlayUntil(() => GameFSM.FSMReady && GameFSM.FSM.CurrentStatePath.StartsWith("Hub"), speed: 5);
    }

    [Fact]
    public void A_player_can_sign_in_as_soon_as_a_full_server_has_room()
    {
        server.Options.PlayersAtOnce = 0;
        game = new HeadlessGame(server, waitForStart: false);
        game.PlayUntil(() => ServerService.UserSignedIn && ServerService.ConnectionProblem.Length > 0);
        game.PlayUntil(() => NoInternetHandler.GetLastInternetResult()
            == NoInternetHandler.NoInternetResult.RestartRequired, speed: 20);
        Assert.False(GameFrameworkBootstrapper.FrameworkInitialised);
        server.Options.PlayersAtOnce = 1;
        game.WaitForStart();
        Assert.Empty(ServerService.ConnectionProblem);
        // The message that the player cannot sign in must not appear afterwards.
        var start = game.World.Clock.Now;
        game.PlayUntil(() => game.World.Clock.Now > start + 1);
        Assert.False(Service.Get<UIPanelService>().PanelIsActive(General_UIPanelIds.GameStatus));
        Assert.NotEqual(0, game.World.Audio.Volume);
    }

    [Fact]
    public void Quest_progress_counts_once_even_if_the_answer_is_lost()
    {
        game = new HeadlessGame(server);
        static AllTrackedQuestData.TrackedQuestData Quest() =>
            GetQuests().MaxBy(quest => quest.playfabQuestData!.requiredAmount)!;
        var statistic = Quest().playfabQuestData!.trackedStat;
        foreach (var fault in new[] { Fault.Unreachable, Fault.AnswerLost, Fault.InvalidAnswer, Fault.None })
        {
            server.Faults.Fault = fault;
            QuestsService.instance.UpdateQuestData(statistic, 1);
            game.Wait(QuestsService.instance.SendUpdatedTrackedQuestData());
        }
        Assert.Equal(4, Quest().currentAmount);
    }

    /// <summary>
    /// The game reads data for a page while the player changes the same data. The older answer arrives last.
    /// </summary>
    [Fact]
    public void A_late_answer_does_not_overwrite_newer_data()
    {
        game = new HeadlessGame(server, hasCreature: true);
        game.EnterMenu();
        foreach (var quest in GetQuests())
            QuestsService.instance.UpdateQuestData(quest.playfabQuestData!.trackedStat,
                quest.playfabQuestData.requiredAmount);
        game.Wait(QuestsService.instance.SendUpdatedTrackedQuestData());
        foreach (var (question, change) in ((string, Func<Task>)[])
        [
            (nameof(GetPlayerData), () =>
                Creatures.UpdateKorvuName(new SimpleKorvuItem(Creatures.GetFullKorvuInventoryItemList()[0]) { name =
                    "Biscuit" })),
            (nameof(GetInventory), () =>
                Player.OpenPack(new OpenPackRequest { packItemID = "sc_korvu_cardpack", amount = 1 })),
            (AzureFunctionKeys.GetQuestData, ClaimQuest),
            (AzureFunctionKeys.UpdateQuestData, ClaimQuest),
        ])
        {
            server.Faults.BlockedCall = question;
            QuestsService.instance.UpdateQuestData((int)QuestTrackedStat.GamesPlayed, 1);
            var pendingRequest = Task.WhenAll(ServerService.User.FetchPlayerData(),
                ServerService.User.FetchInventory(), Player.GetQuestData(),
                QuestsService.instance.SendUpdatedTrackedQuestData());
            game.PlayUntil(() => server.Faults.PendingAnswers > 0);
            game.Wait(change());
            server.Faults.BlockedCall = null;
            game.Wait(pendingRequest);
            AssertSame(question, game.Wait(PlayerSnapshot.FromServer()), PlayerSnapshot.FromGame());
        }

        static Task ClaimQuest() => Player.ClaimQuestReward(GetQuests().First(static quest => !quest.claimed));
    }

    /// <summary>
    /// Checks the connection, as the game does regularly. Afterwards the game must have the same data as the server.
    /// </summary>
    void AssertRecovers(string step)
    {
        List<string> stored = [], known = [];
        // The friends page also does this when it opens.
        Socials.SyncSocials();
        // The first check notices that an answer was lost.
        game.Wait(game.World.Find<ServerStatusManager>()!.NoInternetStatus());
        game.PlayUntil(() =>
        {
            (stored, known) = (game.Wait(PlayerSnapshot.FromServer()), PlayerSnapshot.FromGame());
            return (stored.SequenceEqual(known) && !Service.Get<UIPanelService>()
                .PanelIsActive(General_UIPanelIds.GameStatus)) || game.World.Clock.Now > 100_000;
        }, speed: 100);
        AssertSame(step, stored, known);
    }

    static void AssertSame(string step, List<string> stored, List<string> known) =>
        Assert.True(stored.SequenceEqual(known),
            $"{step}: {string.Join(", ", stored.Except(known))} is not {string.Join(", ", known.Except(stored))}");
}
