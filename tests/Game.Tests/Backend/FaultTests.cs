/*
 * Runs a headless game against a temporary server and spoils the calls between them through the
 * server's FaultInjector. The main test sends the requests of CreateRequests under one fault after
 * another, checks that a failed request leaves the game's data alone, and uses AssertRecovers to
 * see that game and server agree again. The other tests cover the start, maintenance, a full
 * server, quest progress and late answers. A fault stays set until the test changes it, so it must
 * be reset to None before a recovery can be expected.
 */
using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.Settings;
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server;
using Korvu.Server.PlayFab;
using Quorvell.Server;

namespace Korvu.Game.Tests.Backend;

/// <summary>Simulates faults between the game and its server.</summary>
public sealed class FaultTests : IDisposable
{
    /// <summary>
    /// A .NET stack trace starts each of its frames like this, so a logged line that contains it
    /// shows that an exception was logged.
    /// </summary>
    const string StackTraceLineStart = "   at ";

    const int ComputerKorvuId = 10_001;

    static readonly UserSigninDetails SignInDetails = new("momo@example.org", "biscuits for all");

    readonly TemporaryServer server = new();
    readonly List<string> log = [];
    /// <summary>
    /// Each test creates the game itself, because some must set a fault or a server option before
    /// the game starts.
    /// </summary>
    HeadlessGame game = null!;
    string yukiId = "", taroId = "";

    public FaultTests()
    {
        Log.MessageLogged += OnLogWritten;
        // With the default of 300 ms, a slow call could get through before the test has finished
        // playing. With a minute, it is the test that releases the call by resetting Fault.
        server.Faults.MaxSlowCallDelay = TimeSpan.FromMinutes(1);
    }

    static UserPlayerHolder Player => ServerService.User.UserPlayerData;

    static CardService Cards => CardService.instance;

    static KorvuService KorvuCollection => KorvuService.instance;

    static SocialsService Socials => Service.Get<SocialsService>();

    static PlayFabAuthenticationAdapter Authentication => ServerService.Server.Authentication;

    public void Dispose()
    {
        // MessageLogged is static, so it would otherwise keep this object alive and go on filling
        // its log during later tests.
        Log.MessageLogged -= OnLogWritten;
        game.Dispose();
        server.Dispose();
    }

    void OnLogWritten(Engine.Diagnostics.LogLevel level, string line) => log.Add(line);

    /// <summary>
    /// Later requests need the results of earlier ones. Each request returns whether the game reported success.
    /// </summary>
    (string Name, Func<Task<bool>> SendRequest)[] CreateRequests(int korvuId) =>
    [
        ("add deck", AsRequest(() => Cards.AddNewDeckToData(Cards.CreateNewDeck(korvuId, addCards: true)))),
        ("craft", AsRequest(() =>
            Cards.SaveCardCraftingAction(
                [new CardIDData(GetCraftableCardId(), _isGold: false, _cardInstanceID: "",
                    _isBaseDisciplineCard: false)], [1]))),
        ("burn",
            AsRequest(() => Cards.SaveCardDismantlingAction(
                [new CardIDData(Cards.userDecks.FirstOrDefault()?.cards[0].id ?? GetOwnedCardId(),
                    _cardInstanceID: "")], [1]))),
        ("open pack",
            AsRequest(() => Player.OpenPack(new OpenPackRequest { packItemID = "sc_korvu_cardpack", amount = 1 }))),
        ("buy pack", AsRequest(() => ServerService.Shop.PurchaseItem("sc_korvu_cardpack1"))),
        ("rename Korvu",
            AsRequest(() => KorvuCollection.UpdateKorvuName(
                new SimpleKorvuItem(KorvuCollection.GetFullKorvuItemFromInventory(korvuId)!) { name = "Biscuit" }))),
        ("match",
            AsRequest(() => Player.EndMatchResults(new EndMatchRequestData
            {
                victory = true, korvuID = korvuId, opponentName = "Master", opponentKorvuId = ComputerKorvuId,
            }))),
        ("start unlocking chest",
            AsRequest(() =>
                Player.StartUnlockingChest(Player.UserTrackedChests.allKorvuChestsData.Values.First().allChests[0]))),
        ("open chest",
            AsRequest(() =>
                Player.UnlockChestReward(Player.UserTrackedChests.allKorvuChestsData.Values.First().allChests[0]))),
        ("tutorial chest", AsRequest(Player.GrantFTUEChest)),
        ("claim quest reward",
            AsRequest(() => Player.ClaimQuestReward(GetQuests()
                .First(quest => !quest.claimed && quest.currentAmount >= quest.playfabQuestData!.requiredAmount)))),
        ("reroll quest",
            AsRequest(() =>
                Player.RerollQuest(new RerollQuestRequestData((int)QuestTypes.Daily,
                    Player.UserTrackedQuests.allQuests[QuestTypes.Daily].allActiveQuests.Values.First()
                        .playfabQuestData!.questID,
                    forceReroll: false)))),
        ("quest debugging", AsRequest(() => Player.UpdateQuestsDebug(new UpdateQuestDataDebug([], [])))),
        ("recruit", AsRequest(() => ServerService.User.CreateKorvu())),
        ("discipline", AsRequest(() => ServerService.User.DisciplineSelection(CreateDisciplineChoice()))),
        ("retire", AsRequest(() => KorvuCollection.RemoveKorvu(FindSecondKorvu(korvuId)))),
        ("activate", AsRequest(() => KorvuCollection.MoveKorvuToActive(FindSecondKorvu(korvuId)))),
        ("news", async () =>
        {
            // The success of this request is read from the popup: it counts as successful if the
            // message is on the screen afterwards.
            await FSM_Hub.DisplayCommunityMessage();
            return Service.Get<UIPanelService>().PanelIsActive(Hub_UIPanelIds.CommunityMessagePopup);
        }),
        ("account's name", async () => (await ServerService.User.UpdateUserDisplayName("Momo")).Success),
        ("e-mail", async () => (await Authentication.LinkService(LinkingServices.PlayFab, SignInDetails)).Success),
        ("forgotten password", async () => (await Authentication.SendRecoveryEmail(SignInDetails.username)).Success),
        ("sign-in", async () =>
            (await Authentication.SigninWithAuthenticator(AuthenticationServices.PlayFab, SignInDetails)).Success),
        ("accept friend request", () => SendSocialRequest(yukiId, Socials.AcceptFriendRequest)),
        ("decline friend request", () => SendSocialRequest(taroId, Socials.DeclineFriendRequest)),
        ("friend by name", () => SendSocialRequest((succeed, fail) =>
            Socials.SendFriendRequestByName("Kiko#7", succeed, fail))),
        ("friend by link", async () => await Socials.GetPlayerFriendDeepLink() is not null),
        ("challenge", () => SendSocialRequest(yukiId, Socials.ChallengeFriend)),
        ("block", () => SendSocialRequest(yukiId, Socials.BlockUser)),
        ("unblock", async () => Socials.BlockList.GetBlockedUser(yukiId) is { } blocked
            && await SendSocialRequest((succeed, fail) => Socials.UnblockUser(blocked, succeed, fail))),
        ("remove friend", () => SendSocialRequest(yukiId, Socials.RemoveFriend)),
    ];

    /// <summary>
    /// Starts the requests that are sent without checking a result. Those before the return are not
    /// in the array, so a caller that waits for the array does not wait for them. The listed tasks
    /// must cope with a fault on their own, because waiting for them throws if one of them fails.
    /// </summary>
    static Task[] SendBackgroundRequests()
    {
        StatisticsService.instance!.AddToStatistic(UserStatisticKeys.SuspiciousActivity, 1);
        StatisticsService.instance.PushStatsToPlayFab();
        Service.Get<NotificationService>().PollNotifications();
        Service.Get<NotificationService>().PruneNotifications();
        Socials.SyncSocials();
        ServerService.SendLanguageToPlayfab();
        ServerService.Server.UpdateServerUTCTime();
        Player.ReportMatchStart().Forget();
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

    /// <summary>
    /// Wraps the call without starting it, so that a request can be sent again under the next
    /// fault. The arguments inside the call are also worked out at each sending and therefore fit
    /// the player's current cards, quests and chests.
    /// </summary>
    static Func<Task<bool>> AsRequest(Func<Task> call) => () => ServerCall.Try(call);

    /// <summary>
    /// Turns a pair of callbacks into a task: success gives true, failure gives false, and the
    /// error number is dropped. The request must call one of the two, or the task never completes
    /// and game.Wait times out.
    /// </summary>
    static Task<bool> SendSocialRequest(Action<Action, Action<int>> request)
    {
        var resultSource = MainThread.CreateCompletionSource<bool>();
        request(() => resultSource.SetResult(true), _ => resultSource.SetResult(false));
        return resultSource.Task;
    }

    /// <summary>
    /// Looks the friend up at each sending, as the list may have changed since the last one. If the
    /// player is not in the list, the result is false and nothing is sent.
    /// </summary>
    static async Task<bool> SendSocialRequest(string playerId, Action<IFriend, Action, Action<int>> request) =>
        Socials.FriendsList.Find(friend => friend.Id == playerId) is { } friend
        && await SendSocialRequest((succeed, fail) => request(friend, succeed, fail));

    /// <summary>
    /// Signs in as another device over a connection of its own, so the game keeps its own player.
    /// The name gets a suffix: "Kiko" becomes "Kiko#7", which is what the request "friend by name"
    /// asks for. The returned id lets the social requests find this player in the friends list.
    /// </summary>
    string AddOtherPlayer(string name, bool sendsFriendRequest = true)
    {
        using var connection = new BackendConnection(server.Address);
        game.Wait(connection.CallAsync(new SignInWithDevice($"The device of {name}", CreateAccount: true)));
        game.Wait(connection.CallAsync(new SetDisplayName(name + "#7")));
        if (sendsFriendRequest)
            game.Wait(connection.TryCallFunctionAsync(AzureFunctionKeys.SendFriendRequest,
                new FriendRequestData { userID = ServerService.User.UserData.UserMasterId }));
        return connection.Session!.PlayerId;
    }

    /// <summary>
    /// Needs a Korvu whose creation is unfinished, so "recruit" must come before "discipline" in
    /// the list of requests; First throws if there is none. A discipline that is already set is
    /// kept: a diciplineID of 3 gives 3, whereas 0 gives Raderidaz.
    /// </summary>
    static SelectDisciplineRequestData CreateDisciplineChoice()
    {
        var unfinishedKorvu = Player.userKorvuCollectionData.Values.SelectMany(korvuById => korvuById.Values)
            .First(korvu => !korvu.hasCompletedKorvuCreation);
        return new()
        {
            korvuID = unfinishedKorvu.kavomariID,
            disciplineID = unfinishedKorvu.diciplineID > 0 ? unfinishedKorvu.diciplineID
                : (int)DisciplineEnum.Raderidaz,
        };
    }

    /// <summary>
    /// Throws if the player has just one Korvu, so "retire" and "activate" can only follow
    /// "recruit".
    /// </summary>
    static SimpleKorvuItem FindSecondKorvu(int firstKorvuId) =>
        KorvuCollection.GetSimpleKorvuInventoryItemList().First(korvu => korvu.korvuID != firstKorvuId);

    /// <summary>
    /// Reads the quests when it is enumerated, not when it is called, so each use sees the current
    /// amounts and claims.
    /// </summary>
    static IEnumerable<AllTrackedQuestData.TrackedQuestData> GetQuests() =>
        Player.UserTrackedQuests.allQuests.Values.SelectMany(questsOfType => questsOfType.allActiveQuests.Values);

    /// <summary>
    /// Serves "burn" when there is no deck to take a card from. The inventory must not be empty, or
    /// the index throws.
    /// </summary>
    static CardID GetOwnedCardId() =>
        new(Cards.inventoryCards.allInventoryDataList[0].playfabInventoryCardData!.itemId, _isGold: false);

    /// <summary>
    /// Because this runs at each sending, a card that has been crafted is passed over the next
    /// time. First throws if the player can afford no missing card.
    /// </summary>
    static int GetCraftableCardId() =>
        Cards.catalogCards.allCatalogDataList.First(catalogCard => Cards.GetNumOwnedCards(catalogCard.id) == 0
            && Cards.CanAffordToCraftCard(catalogCard.id)).id.id;

    /// <summary>
    /// One player goes through all stages: preparation, each request with failed, lost and slow
    /// calls, three requests cut off halfway, background requests, and the deletion of the account.
    /// The deletion must stay last, because it makes the game quit.
    /// </summary>
    [Fact]
    public void The_game_recovers_from_every_fault_during_every_request()
    {
        game = new HeadlessGame(server);
        var korvuId = game.WaitForKorvuCreationScreen();
        game.Wait(ServerService.User.DisciplineSelection(new SelectDisciplineRequestData
        {
            korvuID = korvuId, disciplineID = (int)DisciplineEnum.Raderidaz,
        }));
        game.Wait(ServerService.Server.Inventory.GrantVirtualCurrencyAsync(VirtualCurrencies.Zozove, 1000));
        // The game must know about the granted currency before the first request relies on it.
        game.Wait(ServerService.TryRefreshPlayerData());
        game.Wait(ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(
            AzureFunctionKeys.SetGameStartTime, _generatePlayStreamEvent: false));
        // Moves the server eight minutes past the call of SetGameStartTime without making the test
        // wait.
        server.Clock.Now += TimeSpan.FromMinutes(8);
        var quest = GetQuests().Last().playfabQuestData!;
        // Completes one quest, because "claim quest reward" looks for an unclaimed quest whose
        // currentAmount has reached its requiredAmount.
        QuestsService.instance.UpdateQuestData(quest.trackedStat, quest.requiredAmount);
        game.Wait(QuestsService.instance.SendUpdatedTrackedQuestData());

        (yukiId, taroId) = (AddOtherPlayer("Yuki"), AddOtherPlayer("Taro"));
        // Kiko sends no friend request, which leaves a player whom "friend by name" can invite.
        AddOtherPlayer("Kiko", sendsFriendRequest: false);
        game.Wait(Socials.RefreshFriendsList());

        foreach (var (name, sendRequest) in CreateRequests(korvuId))
        {
            // Six faults remain. The injector passes the call on under none of them, so the server
            // does not carry it out.
            foreach (var fault in Enum.GetValues<Fault>().Except([Fault.None, Fault.Slow, Fault.AnswerLost]))
                AssertRequestFails(fault);
            server.Faults.Fault = Fault.None;
            AssertRecovers(name);

            // Here the server does carry out the request, yet the game must report a failure and
            // keep its old data. Only the recovery afterwards brings in what has changed on the
            // server.
            AssertRequestFails(Fault.AnswerLost);
            server.Faults.Fault = Fault.None;
            AssertRecovers($"{name} with a lost answer");

            server.Faults.Fault = Fault.Slow;
            var pendingRequest = sendRequest();
            // A request can also end without any call, for instance if the friend it needs is no
            // longer in the list. Waiting for a call alone would then time out.
            game.PlayUntil(() => server.Faults.WaitingCallCount > 0 || pendingRequest.IsCompleted);
            var startTime = game.World.Clock.Now;
            // Lets the game run on while the call is held. At speed 100 a frame lasts 100 / 100 =
            // 1 second, so this takes about six frames.
            game.PlayUntil(() => game.World.Clock.Now > startTime + 5, speed: 100);
            server.Faults.Fault = Fault.None;
            // Success is not asserted, because the server has already carried out this request
            // under AnswerLost and may refuse to repeat it.
            game.Wait(pendingRequest);
            AssertRecovers(name);

            // The game must report the failure, leave its data as it was and close the waiting
            // panel. The fault stays set afterwards, so the caller has to reset it before
            // AssertRecovers.
            void AssertRequestFails(Fault fault)
            {
                var dataBefore = PlayerSnapshot.FromGame();
                server.Faults.Fault = fault;
                Assert.False(game.Wait(sendRequest()), $"{name} with {fault}");
                Assert.True(dataBefore.SequenceEqual(PlayerSnapshot.FromGame()),
                    $"{name} with {fault} changed something");
                Assert.False(Service.Get<UIPanelService>().PanelIsActive(General_UIPanelIds.WaitForServer));
            }
        }

        // The request "activate" below needs an inactive Korvu. RemoveKorvu makes the second Korvu inactive.
        Assert.True(game.Wait(KorvuCollection.RemoveKorvu(FindSecondKorvu(korvuId))));
        // The server carries out these requests, but the connection breaks before the game has read the new data.
        foreach (var (name, sendRequest) in CreateRequests(korvuId)
            .Where(request => request.Name is "match" or "activate" or "sign-in"))
        {
            (server.Faults.RemainingCallsBeforeFault, server.Faults.Fault) = (1, Fault.CallLost);
            // The count of 1 lets the first call through, and the calls after it are lost. The
            // result is not asserted, since only the recovery matters here.
            game.Wait(sendRequest());
            server.Faults.Fault = Fault.None;
            AssertRecovers($"{name} after a connection lost in between");
        }
        // RemoveKorvu had taken the second Korvu out of its slot. Finding it in one again shows
        // that "activate" took effect on the server and that the game has learnt of it.
        Assert.NotNull(Player.userKorvuSlotsData.allActiveSlots.Find(slot =>
            slot.korvuID == FindSecondKorvu(korvuId).korvuID));

        // None stays in, so these requests also run once undisturbed. Slow is left out because
        // nothing resets the fault during the wait, and each call would be held for the full
        // minute.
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
        // Plays the panel's countdown almost to its end before the test tries to delete the
        // account.
        game.PlayUntil(() => settings.timeRemainingToDelete < 1, speed: 20);
        foreach (var fault in Enum.GetValues<Fault>()
            .Except([Fault.None, Fault.Slow, Fault.AnswerLost]).Append(Fault.None))
        {
            // None comes last, because the deletion can succeed only once. Until then, each failed
            // attempt must leave the game running.
            server.Faults.Fault = fault;
            game.Wait(settings.DeletePlayfabAccount());
            Assert.Equal(fault == Fault.None, game.World.IsQuitRequested);
        }
        Assert.DoesNotContain(log, line => line.Contains(StackTraceLineStart));
    }

    [Fact]
    public void The_game_waits_until_the_maintenance_of_the_server_is_over()
    {
        game = new HeadlessGame(server, playerHasKorvu: true);
        var statusManager = game.World.Find<ServerStatusManager>()!;
        // The task is kept rather than waited for, because the game has to play on until the
        // maintenance is over.
        var maintenanceTask = statusManager.MaintenanceModeStatus(new ServerStatusData
        {
            MaintenanceModeEnabled = true, StartTime = DateTime.UtcNow.AddHours(-1),
        });
        var panels = Service.Get<UIPanelService>();
        game.PlayUntil(() => panels.PanelIsActive(General_UIPanelIds.GameStatus) && game.World.Clock.Scale == 0);
        // The test has invented the maintenance. The server reports none, so the game continues after the next check.
        game.PlayUntil(() => maintenanceTask.IsCompleted && !panels.PanelIsActive(General_UIPanelIds.GameStatus),
            speed: 20);
        // The scale was 0 while the status panel was open, so this checks that game time runs
        // again.
        Assert.Equal(1, game.World.Clock.Scale);
    }

    [Theory]
    [InlineData(Fault.CallLost)]
    [InlineData(Fault.WifiLoginPage)]
    [InlineData(Fault.JsonNullAnswer)]
    [InlineData(Fault.ServerFull)]
    public void A_game_that_starts_without_a_server_continues_when_the_server_is_reachable(Fault fault)
    {
        server.Faults.Fault = fault;
        // The constructor must not wait for a start that cannot happen before the fault is reset.
        game = new HeadlessGame(server, waitForStart: false);
        // Unscaled time is used because the game can stop Clock.Now by setting the scale to 0.
        var startTime = game.World.Clock.UnscaledNow;
        game.PlayUntil(() => game.World.Clock.UnscaledNow > startTime + 3, speed: 10);
        Assert.False(ServerService.UserSignedIn);
        server.Faults.Fault = Fault.None;
        game.PlayUntil(() => GameFrameworkBootstrapper.FrameworkInitialised, speed: 5);
        Assert.True(ServerService.UserSignedIn);
        Assert.DoesNotContain(log, line => line.Contains(StackTraceLineStart));
    }

    /// <summary>
    /// Only calls whose path ends in GetStatistics are lost, so the sign-in succeeds and the start
    /// fails at a later step. Once the fault is gone, the game can reach the hub only by asking
    /// again.
    /// </summary>
    [Fact]
    public void A_game_that_could_not_read_the_statistics_tries_again()
    {
        (server.Faults.AffectedCallName, server.Faults.Fault) = (nameof(GetStatistics), Fault.CallLost);
        game = new HeadlessGame(server, waitForStart: false);
        game.PlayUntil(() => ServerService.UserSignedIn);
        server.Faults.Fault = Fault.None;
        game.PlayUntil(() => GameFSM.FSMReady && GameFSM.FSM.CurrentStatePath.StartsWith("Hub"), speed: 5);
    }

    [Fact]
    public void A_game_that_found_the_server_full_starts_as_soon_as_a_place_is_free()
    {
        // With no places at all, the server is full from the beginning. The player can still sign
        // in, but the start does not finish.
        server.Options.PlayersAtOnce = 0;
        game = new HeadlessGame(server, waitForStart: false);
        game.PlayUntil(() => ServerService.UserSignedIn && ServerService.ConnectionProblemMessage.Length > 0);
        // Waiting for this result before freeing a place makes sure that the game also recovers
        // after it has given up and asked for a restart.
        game.PlayUntil(() => NoInternetHandler.GetLastInternetResult()
            == NoInternetHandler.NoInternetResult.RestartRequired, speed: 20);
        Assert.False(GameFrameworkBootstrapper.FrameworkInitialised);
        server.Options.PlayersAtOnce = 1;
        game.WaitForStart();
        Assert.Empty(ServerService.ConnectionProblemMessage);
        // After the start, the game must not show the message that the server is full. It would also mute the game.
        var startTime = game.World.Clock.Now;
        // The message could still appear shortly after the start, so one more second is played
        // before the checks.
        game.PlayUntil(() => game.World.Clock.Now > startTime + 1);
        Assert.False(Service.Get<UIPanelService>().PanelIsActive(General_UIPanelIds.GameStatus));
        Assert.NotEqual(0, game.World.Audio.Volume);
    }

    [Fact]
    public void Each_quest_progress_counts_exactly_once_even_if_its_answer_is_lost()
    {
        game = new HeadlessGame(server);
        // The quest with the largest requiredAmount is the least likely to be completed by the
        // four steps below.
        static AllTrackedQuestData.TrackedQuestData GetLongestQuest() =>
            GetQuests().MaxBy(quest => quest.playfabQuestData!.requiredAmount)!;
        var trackedStat = GetLongestQuest().playfabQuestData!.trackedStat;
        foreach (var fault in new[] { Fault.CallLost, Fault.AnswerLost, Fault.WifiLoginPage, Fault.None })
        {
            server.Faults.Fault = fault;
            QuestsService.instance.UpdateQuestData(trackedStat, 1);
            game.Wait(QuestsService.instance.SendUpdatedTrackedQuestData());
        }
        // Each of the four rounds adds 1. Progress from a lost call must be kept and sent later,
        // whereas progress whose answer was lost has already been counted and must not count
        // again. A dropped step would give 3, and a doubled one 5.
        Assert.Equal(4, GetLongestQuest().currentAmount);
    }

    [Fact]
    public void A_late_answer_does_not_overwrite_newer_data()
    {
        game = new HeadlessGame(server, playerHasKorvu: true);
        game.WaitForMainMenu();
        // Completes the quests in advance, because ClaimQuest runs twice and takes the first
        // unclaimed quest each time.
        foreach (var quest in GetQuests())
            QuestsService.instance.UpdateQuestData(quest.playfabQuestData!.trackedStat,
                quest.playfabQuestData.requiredAmount);
        game.Wait(QuestsService.instance.SendUpdatedTrackedQuestData());
        // Each pair names the call whose answer is held back and a change that makes this answer
        // out of date.
        foreach (var (delayedCallName, changeData) in ((string, Func<Task>)[])
        [
            (nameof(GetPlayerData), () =>
                KorvuCollection.UpdateKorvuName(
                    new SimpleKorvuItem(KorvuCollection.GetFullKorvuInventoryItemList()[0]) { name = "Biscuit" })),
            (nameof(GetInventory), () =>
                Player.OpenPack(new OpenPackRequest { packItemID = "sc_korvu_cardpack", amount = 1 })),
            (AzureFunctionKeys.GetQuestData, ClaimQuest),
            (AzureFunctionKeys.UpdateQuestData, ClaimQuest),
        ])
        {
            server.Faults.DelayedCallName = delayedCallName;
            // Without new progress, there might be no UpdateQuestData call to hold back.
            QuestsService.instance.UpdateQuestData((int)QuestTrackedStat.GamesPlayed, 1);
            var pendingRequests = Task.WhenAll(ServerService.User.FetchPlayerData(),
                ServerService.User.FetchInventory(), Player.GetQuestData(),
                QuestsService.instance.SendUpdatedTrackedQuestData());
            game.PlayUntil(() => server.Faults.WaitingCallCount > 0);
            // The change has to finish while the older answer is still held. Resetting
            // DelayedCallName then makes the outdated answer arrive last.
            game.Wait(changeData());
            server.Faults.DelayedCallName = null;
            game.Wait(pendingRequests);
            AssertSameData(delayedCallName, game.Wait(PlayerSnapshot.FromServer()), PlayerSnapshot.FromGame());
        }

        static Task ClaimQuest() => Player.ClaimQuestReward(GetQuests().First(static quest => !quest.claimed));
    }

    /// <summary>
    /// Starts a connection check and then plays until the game has the same data as the server and
    /// the status panel is closed. If that does not happen, the loop ends once the game's clock
    /// passes maxClockSeconds, and the comparison at the end names the differences. The limit
    /// applies to the clock of the whole game, not to a single call.
    /// </summary>
    void AssertRecovers(string situation)
    {
        const double maxClockSeconds = 100_000;
        List<string> serverData = [], gameData = [];
        // The game updates the friends only when the friends page opens.
        Socials.SyncSocials();
        game.Wait(game.World.Find<ServerStatusManager>()!.NoInternetStatus());
        // Each check fetches the server's data anew, and the inner Wait plays frames of its own
        // until it arrives. The game's data is read after that, so both describe nearly the same
        // moment.
        game.PlayUntil(() =>
        {
            (serverData, gameData) = (game.Wait(PlayerSnapshot.FromServer()), PlayerSnapshot.FromGame());
            return (serverData.SequenceEqual(gameData) && !Service.Get<UIPanelService>()
                .PanelIsActive(General_UIPanelIds.GameStatus)) || game.World.Clock.Now > maxClockSeconds;
        }, speed: 100);
        AssertSameData(situation, serverData, gameData);
    }

    /// <summary>
    /// Order and duplicates count in the comparison, but the message lists only entries missing on
    /// the other side. If the server has a, b and the game has a, c, it says "b is not c". If only
    /// the order differs, both sides of the message are empty.
    /// </summary>
    static void AssertSameData(string situation, List<string> serverData, List<string> gameData) =>
        Assert.True(serverData.SequenceEqual(gameData),
            $"{situation}: {string.Join(", ", serverData.Except(gameData))} is not "
            + string.Join(", ", gameData.Except(serverData)));
}
