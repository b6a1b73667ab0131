using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.Settings;
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server;
using Korvu.Server.PlayFab;
using Quorvell.Server;

namespace Korvu.Game.Tests.Backend;

/// <summary>
/// Whatever the server does, the game must not hang, must not believe anything wrong, and must recover by itself.
/// </summary>
public sealed class FaultTests : IDisposable
{
    static readonly UserSigninDetails Details = new("momo@example.org", "biscuits for all");

    readonly PrivateServer server = new();
    readonly List<string> log = [];
    HeadlessGame game = null!;
    string yuki = "", taro = "";

    public FaultTests()
    {
        Log.Written += Note;
        // Late answers arrive when the fault has ended.
        server.Faults.Lateness = TimeSpan.FromMinutes(1);
    }

    static UserPlayerHolder Player => ServerService.User.UserPlayerData;

    static CardService Cards => CardService.instance;

    static KorvuService Creatures => KorvuService.instance;

    static SocialsService Socials => Service.Get<SocialsService>();

    static PlayFabAuthenticationAdapter Accounts => ServerService.Server.Authentication;

    public void Dispose()
    {
        Log.Written -= Note;
        game.Dispose();
        server.Dispose();
    }

    void Note(Engine.Diagnostics.LogLevel level, string line) => log.Add(line);

    /// <summary>
    /// All requests that a screen can make, in an order in which each is possible, with whether the player was told
    /// that the request succeeded.
    /// </summary>
    (string Name, Func<Task<bool>> Ask)[] Calls(int korvu) =>
    [
        ("deck", Call(() => Cards.AddNewDeckToData(Cards.CreateNewDeck(korvu, addCards: true)))),
        ("craft", Call(() => Cards.SaveCardCraftingAction([new CardIDData(Cheap(), false, "", false)], [1]))),
        ("burn",
            Call(() => Cards.SaveCardDismantlingAction(
                [new CardIDData(Cards.userDecks.FirstOrDefault()?.cards[0].id ?? Owned(), "")], [1]))),
        ("pack", Call(() => Player.OpenPack(new OpenPackRequest { packItemID = "sc_korvu_cardpack", amount = 1 }))),
        ("shop", Call(() => ServerService.Shop.PurchaseItem("sc_korvu_cardpack1"))),
        ("name",
            Call(() =>
                Creatures.UpdateKorvuName(new SimpleKorvuItem(Creatures.GetFullKorvuItemFromInventory(korvu)!) { name =
                    "Biscuit" }))),
        ("match",
            Call(() => Player.EndMatchResults(new EndMatchRequestData
            {
                victory = true, korvuID = korvu, opponentName = "Master", opponentKorvuId = 10_001,
            }))),
        ("chest",
            Call(() =>
                Player.StartUnlockingChest(Player.UserTrackedChests.allKorvuChestsData.Values.First().allChests[0]))),
        ("open",
            Call(() =>
                Player.UnlockChestReward(Player.UserTrackedChests.allKorvuChestsData.Values.First().allChests[0]))),
        ("lesson's chest", Call(Player.GrantFTUEChest)),
        ("claim",
            Call(() => Player.ClaimQuestReward(Quests()
                .First(quest => !quest.claimed && quest.currentAmount >= quest.playfabQuestData!.requiredAmount)))),
        ("reroll",
            Call(() =>
                Player.RerollQuest(new RerollQuestRequestData(0,
                    Player.UserTrackedQuests.allQuests[0].allActiveQuests.Values.First().playfabQuestData!.questID,
                    false)))),
        ("quests by hand", Call(() => Player.UpdateQuestsDebug(new UpdateQuestDataDebug([], [])))),
        ("recruit", Call(() => ServerService.User.CreateKorvu())),
        ("discipline", Call(() => ServerService.User.DisciplineSelection(Choice()))),
        ("retire", Call(() => Creatures.RemoveKorvu(Recruit(korvu)))),
        ("activate", Call(() => Creatures.MoveKorvuToActive(Recruit(korvu)))),
        ("news", async () =>
        {
            await FSM_Hub.DisplayCommunityMessage();
            return Service.Get<UIPanelService>().PanelIsActive(Hub_UIPanelIds.CommunityMessagePopup);
        }),
        ("account's name", async () => (await ServerService.User.UpdateUserDisplayName("Momo")).Success),
        ("e-mail", async () => (await Accounts.LinkService(LinkingServices.PlayFab, Details)).Success),
        ("forgotten password", async () => (await Accounts.SendRecoveryEmail(Details.username)).Success),
        ("sign-in", async () =>
            (await Accounts.SigninWithAuthenticator(AuthenticationServices.PlayFab, Details)).Success),
        ("yes to a friend", () => Ask(yuki, Socials.AcceptFriendRequest)),
        ("no to a friend", () => Ask(taro, Socials.DeclineFriendRequest)),
        ("friend by name", () => Ask((yes, no) => Socials.SendFriendRequestByName("Kiko#7", yes, no))),
        ("friend by link", async () => await Socials.GetPlayerFriendDeepLink() is not null),
        ("challenge", () => Ask(yuki, Socials.ChallengeFriend)),
        ("block", () => Ask(yuki, Socials.BlockUser)),
        ("unblock", async () => Socials.BlockList.GetBlockedUser(yuki) is { } blocked
            && await Ask((yes, no) => Socials.UnblockUser(blocked, yes, no))),
        ("farewell", () => Ask(yuki, Socials.RemoveFriend)),
    ];

    /// <summary>
    /// Requests that the game makes in the background. No one waits for the answers, and no answer may cause harm.
    /// </summary>
    static Task[] Murmur()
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

    static Func<Task<bool>> Call(Func<Task> call) => () => ServerCall.Run(call);

    static Task<bool> Ask(Action<Action, Action<int>> request)
    {
        var answer = MainThread.NewCompletion<bool>();
        request(() => answer.SetResult(true), _ => answer.SetResult(false));
        return answer.Task;
    }

    /// <summary>Fails if the player no longer knows the other player.</summary>
    static async Task<bool> Ask(string player, Action<IFriend, Action, Action<int>> request) =>
        Socials.FriendsList.Find(friend => friend.Id == player) is { } friend
        && await Ask((yes, no) => request(friend, yes, no));

    /// <summary>Another player joins the game and asks this one to be friends.</summary>
    string Meet(string name)
    {
        using var line = new BackendConnection(server.Address);
        game.Play(line.CallAsync(new SignInWithDevice($"The device of {name}", CreateAccount: true)));
        game.Play(line.CallAsync(new SetDisplayName(name + "#7")));
        if (name != "Kiko")
            game.Play(line.TryCallFunctionAsync(AzureFunctionKeys.SendFriendRequest,
                new FriendRequestData { userID = ServerService.User.UserData.UserMasterId }));
        return line.Session!.PlayerId;
    }

    static SelectDisciplineRequestData Choice()
    {
        var recruit = Player.userKorvuCollectionData.Values.SelectMany(block => block.Values)
            .First(creature => !creature.hasCompletedKorvuCreation);
        return new()
        {
            korvuID = recruit.kavomariID, disciplineID = recruit.diciplineID > 0 ? recruit.diciplineID
            : (int)DisciplineEnum.Raderidaz
        };
    }

    static SimpleKorvuItem Recruit(int first) =>
        Creatures.GetSimpleKorvuInventoryItemList().First(creature => creature.korvuID != first);

    static IEnumerable<AllTrackedQuestData.TrackedQuestData> Quests() =>
        Player.UserTrackedQuests.allQuests.Values.SelectMany(period => period.allActiveQuests.Values);

    static CardID Owned() => new(Cards.inventoryCards.allInventoryDataList[0].playfabInventoryCardData!.itemId, false);

    static int Cheap() =>
        Cards.catalogCards.allCatalogDataList.First(entry => Cards.GetNumOwnedCards(entry.id) == 0
            && Cards.CanAffordToCraftCard(entry.id)).id.id;

    [Fact]
    public void Every_call_survives_every_fault()
    {
        game = new HeadlessGame(server);
        var korvu = game.MeetFirstCreature();
        game.Play(ServerService.User.DisciplineSelection(new SelectDisciplineRequestData
        {
            korvuID = korvu, disciplineID = (int)DisciplineEnum.Raderidaz,
        }));
        game.Play(ServerService.Server.Inventory.GrantVirtualCurrencyAsync(VirtualCurrencies.Zozove, 1000));
        game.Play(ServerService.RefreshPlayer());
        game.Play(ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(
            AzureFunctionKeys.SetGameStartTime, false));
        server.Time.Now += TimeSpan.FromMinutes(8);
        var last = Quests().Last().playfabQuestData!;
        QuestsService.instance.UpdateQuestData(last.trackedStat, last.requiredAmount);
        game.Play(QuestsService.instance.SendUpdatedTrackedQuestData());

        (yuki, taro, _) = (Meet("Yuki"), Meet("Taro"), Meet("Kiko"));
        game.Play(Socials.RefreshFriendsList());

        foreach (var (name, ask) in Calls(korvu))
        {
            foreach (var fault in Enum.GetValues<Fault>().Except([Fault.None, Fault.Slow, Fault.AnswerLost]))
                Fail(fault);
            server.Faults.Fault = Fault.None;
            Recover(name);

            // Requests that can succeed only once come here.
            Fail(Fault.AnswerLost);
            server.Faults.Fault = Fault.None;
            Recover($"{name} with a lost answer");

            // The game continues while the player waits.
            server.Faults.Fault = Fault.Slow;
            var asked = ask();
            game.PlayUntil(() => server.Faults.Late > 0 || asked.IsCompleted);
            var start = game.World.Clock.Now;
            game.PlayUntil(() => game.World.Clock.Now > start + 5, hurry: 100);
            server.Faults.Fault = Fault.None;
            game.Play(asked);
            Recover(name);

            void Fail(Fault fault)
            {
                var before = PlayerPicture.OfGame();
                server.Faults.Fault = fault;
                Assert.False(game.Play(ask()), $"{name} with {fault}");
                Assert.True(before.SequenceEqual(PlayerPicture.OfGame()), $"{name} with {fault} changed something");
                Assert.False(Service.Get<UIPanelService>().PanelIsActive(General_UIPanelIds.WaitForServer));
            }
        }

        // The connection breaks when the server has granted something, before the game has read the changes.
        Assert.True(game.Play(Creatures.RemoveKorvu(Recruit(korvu))));
        foreach (var (name, ask) in Calls(korvu).Where(call => call.Name is "match" or "activate" or "sign-in"))
        {
            (server.Faults.Spared, server.Faults.Fault) = (1, Fault.Unreachable);
            game.Play(ask());
            server.Faults.Fault = Fault.None;
            Recover($"{name}, half heard");
        }
        Assert.NotNull(Player.userKorvuSlotsData.allActiveSlots.Find(slot => slot.korvuID == Recruit(korvu).korvuID));

        foreach (var fault in Enum.GetValues<Fault>().Except([Fault.Slow]))
        {
            server.Faults.Fault = fault;
            game.Play(Task.WhenAll(Murmur()));
        }
        server.Faults.Fault = Fault.None;
        Recover("what nobody waits for");

        var settings = Service.Get<UIPanelService>().GetPanel<PNL_Settings>();
        settings.Show();
        settings.UI_DeleteAccountButtonPressed();
        game.PlayUntil(() => settings.timeRemainingToDelete < 1, hurry: 20);
        foreach (var fault in Enum.GetValues<Fault>()
            .Except([Fault.None, Fault.Slow, Fault.AnswerLost]).Append(Fault.None))
        {
            server.Faults.Fault = fault;
            game.Play(settings.DeletePlayfabAccount());
            Assert.Equal(fault == Fault.None, game.World.QuitRequested);
        }
        Assert.DoesNotContain(log, line => line.Contains("   at "));
    }

    [Fact]
    public void A_server_under_maintenance_holds_the_game_until_it_is_over()
    {
        game = new HeadlessGame(server, hasCreature: true);
        var status = game.World.Find<ServerStatusManager>()!;
        var closed = status.MaintenanceModeStatus(new ServerStatusData
        {
            MaintenanceModeEnabled = true, StartTime = DateTime.UtcNow.AddHours(-1),
        });
        var panels = Service.Get<UIPanelService>();
        game.PlayUntil(() => panels.PanelIsActive(General_UIPanelIds.GameStatus) && game.World.Clock.Scale == 0);
        // The server has already announced that it is open.
        game.PlayUntil(() => closed.IsCompleted && !panels.PanelIsActive(General_UIPanelIds.GameStatus), hurry: 20);
        Assert.Equal(1, game.World.Clock.Scale);
    }

    [Theory]
    [InlineData(Fault.Unreachable)]
    [InlineData(Fault.NoSense)]
    [InlineData(Fault.Null)]
    [InlineData(Fault.Full)]
    public void A_game_that_starts_without_its_server_continues_when_the_server_is_back(Fault fault)
    {
        server.Faults.Fault = fault;
        game = new HeadlessGame(server, waitForStart: false);
        var start = game.World.Clock.RealNow;
        game.PlayUntil(() => game.World.Clock.RealNow > start + 3, hurry: 10);
        Assert.False(ServerService.UserSignedIn);
        server.Faults.Fault = Fault.None;
        game.PlayUntil(() => GameFrameworkBootstrapper.FrameworkInitialised, hurry: 5);
        Assert.True(ServerService.UserSignedIn);
        Assert.DoesNotContain(log, line => line.Contains("   at "));
    }

    [Fact]
    public void A_game_that_misses_the_tutorials_progress_asks_again()
    {
        (server.Faults.Call, server.Faults.Fault) = (nameof(GetStatistics), Fault.Unreachable);
        game = new HeadlessGame(server, waitForStart: false);
        game.PlayUntil(() => ServerService.UserSignedIn);
        server.Faults.Fault = Fault.None;
        game.PlayUntil(() => GameFSM.FSMReady && GameFSM.FSM.CurrentStatePath.StartsWith("Hub"), hurry: 5);
    }

    [Fact]
    public void A_full_server_says_so_and_admits_the_player_when_there_is_room()
    {
        server.Options.PlayersAtOnce = 0;
        game = new HeadlessGame(server, waitForStart: false);
        game.PlayUntil(() => ServerService.UserSignedIn && ServerService.ConnectionProblem.Length > 0);
        game.PlayUntil(() => NoInternetHandler.GetLastInternetResult()
            == NoInternetHandler.NoInternetResult.RestartRequired, hurry: 20);
        Assert.False(GameFrameworkBootstrapper.FrameworkInitialised);
        server.Options.PlayersAtOnce = 1;
        game.WaitForStart();
        Assert.Empty(ServerService.ConnectionProblem);
        // By then it would be wrong to say that the player cannot sign in.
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
            Quests().MaxBy(quest => quest.playfabQuestData!.requiredAmount)!;
        var statistic = Quest().playfabQuestData!.trackedStat;
        foreach (var fault in new[] { Fault.Unreachable, Fault.AnswerLost, Fault.NoSense, Fault.None })
        {
            server.Faults.Fault = fault;
            QuestsService.instance.UpdateQuestData(statistic, 1);
            game.Play(QuestsService.instance.SendUpdatedTrackedQuestData());
        }
        Assert.Equal(4, Quest().currentAmount);
    }

    /// <summary>The player changes something while a page that was just opened is still reading.</summary>
    [Fact]
    public void A_late_answer_does_not_overwrite_newer_data()
    {
        game = new HeadlessGame(server, hasCreature: true);
        game.EnterMenu();
        foreach (var quest in Quests())
            QuestsService.instance.UpdateQuestData(quest.playfabQuestData!.trackedStat,
                quest.playfabQuestData.requiredAmount);
        game.Play(QuestsService.instance.SendUpdatedTrackedQuestData());
        foreach (var (question, change) in ((string, Func<Task>)[])
        [
            (nameof(GetPlayerData), () =>
                Creatures.UpdateKorvuName(new SimpleKorvuItem(Creatures.GetFullKorvuInventoryItemList()[0]) { name =
                    "Biscuit" })),
            (nameof(GetInventory), () =>
                Player.OpenPack(new OpenPackRequest { packItemID = "sc_korvu_cardpack", amount = 1 })),
            (AzureFunctionKeys.GetQuestData, Claim),
            (AzureFunctionKeys.UpdateQuestData, Claim),
        ])
        {
            server.Faults.Held = question;
            QuestsService.instance.UpdateQuestData((int)QuestTrackedStat.GamesPlayed, 1);
            var asked = Task.WhenAll(ServerService.User.FetchPlayerData(),
                ServerService.User.FetchInventory(), Player.GetQuestData(),
                QuestsService.instance.SendUpdatedTrackedQuestData());
            game.PlayUntil(() => server.Faults.Late > 0);
            game.Play(change());
            server.Faults.Held = null;
            game.Play(asked);
            AssertSame(question, game.Play(PlayerPicture.OfServer()), PlayerPicture.OfGame());
        }

        static Task Claim() => Player.ClaimQuestReward(Quests().First(static quest => !quest.claimed));
    }

    /// <summary>The game checks its connection by itself. After that it must know the server's state again.</summary>
    void Recover(string after)
    {
        List<string> stored = [], known = [];
        // The friends page does this whenever it opens.
        Socials.SyncSocials();
        // The first check notices what was lost.
        game.Play(game.World.Find<ServerStatusManager>()!.NoInternetStatus());
        game.PlayUntil(() =>
        {
            (stored, known) = (game.Play(PlayerPicture.OfServer()), PlayerPicture.OfGame());
            return (stored.SequenceEqual(known) && !Service.Get<UIPanelService>()
                .PanelIsActive(General_UIPanelIds.GameStatus)) || game.World.Clock.Now > 100_000;
        }, hurry: 100);
        AssertSame(after, stored, known);
    }

    static void AssertSame(string after, List<string> stored, List<string> known) =>
        Assert.True(stored.SequenceEqual(known),
            $"{after}: {string.Join(", ", stored.Except(known))} is not {string.Join(", ", known.Except(stored))}");
}
