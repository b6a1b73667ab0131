using Korvu.Game.Screens.Flow;
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server;
using Korvu.Server.PlayFab;
using Xunit.Abstractions;

namespace Korvu.Game.Tests.Backend;

public sealed class WeekOfPlayTests(ITestOutputHelper output) : IDisposable
{
    readonly TemporaryServer server = new();
    HeadlessGame game = null!;

    static UserPlayerHolder PlayerData => ServerService.User.UserPlayerData;

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    [Fact]
    public void The_game_and_the_server_store_the_same_data_all_week_and_another_device_loads_it()
    {
        game = new HeadlessGame(server);
        // The Korvu creation screen creates a Korvu as soon as the screen opens.
        var korvuId = game.WaitForKorvuCreationScreen();
        AssertServerAgrees("first start");
        RunStep("name", ServerService.User.UpdateUserDisplayName("Momo"), result => result.Success);
        Assert.Equal("Momo", ServerService.User.UserData.DisplayNameAdjusted);
        // Some screens reload all data, which must not disturb the next steps.
        game.Wait(PlayerData.FetchPlayerData());
        SelectDiscipline(korvuId, DisciplineEnum.Raderidaz);
        game.Wait(PlayerData.FetchPlayerData());
        var korvu = KorvuService.instance.GetFullKorvuItemFromInventory(korvuId)!;
        RunStep("rename", KorvuService.instance.UpdateKorvuName(new SimpleKorvuItem(korvu) { name = "Biscuit" }));
        Assert.Equal("Biscuit", KorvuService.instance.GetSimpleKorvuInventoryItemList().Single().name);
        RunStep("first deck",
            CardService.instance.AddNewDeckToData(CardService.instance.CreateNewDeck(korvuId, addCards: true)));
        Assert.Equal(korvuId, CardService.instance.CurrentPlayerDeck!.kavomariID);
        game.Wait(FSM_Hub.DisplayCommunityMessage());
        AssertServerAgrees("gift in the community message");

        for (var day = 0; day < 7; day++)
        {
            for (var match = 0; match < 10; match++)
                PlayMatch(korvuId, victory: match % 3 != 0);
            ClaimQuests();
            OpenChest();
            BuyAndOpenPacks();
            BurnAndCraftCards();
            server.Clock.Now += TimeSpan.FromDays(1);
            RunStep("next day", PlayerData.GetQuestData(), quests => quests is not null);
        }
        MakeFriend();
        ContinueOnAnotherDevice();
        output.WriteLine(string.Join("\n", PlayerSnapshot.FromGame().Where(line => !line.StartsWith("card"))));
    }

    void MakeFriend()
    {
        var socials = Service.Get<SocialsService>();
        using var yukiConnection = new BackendConnection(server.Address);
        game.Wait(yukiConnection.CallAsync(new SignInWithDevice("The device of Yuki", CreateAccount: true)));
        game.Wait(yukiConnection.CallAsync(new SetDisplayName("Yuki#7")));
        socials.SendFriendRequestByName("Yuki#7");
        game.PlayUntil(() => socials.FriendsList.Count > 0);
        game.Wait(yukiConnection.TryCallFunctionAsync("AcceptFriendRequest",
            new FriendRequestData { userID = ServerService.User.UserData.UserMasterId }));
        game.PlayUntil(() => socials.FriendsList is [{ Status: FriendStatus.ConfirmedFriend }], speed: 20);
    }

    void ContinueOnAnotherDevice()
    {
        var details = new UserSigninDetails("momo@example.org", "biscuits for all");
        Assert.True(game.Wait(ServerService.Server.Authentication.LinkService(
            LinkingServices.PlayFab, details)).Success);
        var snapshotBefore = PlayerSnapshot.FromGame();
        game.Dispose();
        game = new HeadlessGame(server);
        game.WaitForKorvuCreationScreen();
        Assert.NotEqual(snapshotBefore, PlayerSnapshot.FromGame());
        var isSignedIn = false;
        ServerService.OnUserSignedIn += _ => isSignedIn = true;
        Assert.True(game.Wait(ServerService.Server.Authentication.SigninWithAuthenticator(
            AuthenticationServices.PlayFab, details)).Success);
        game.PlayUntil(() => isSignedIn);
        game.Wait(Service.Get<SocialsService>().RefreshFriendsList());
        AssertServerAgrees("another device");
        Assert.Equal(snapshotBefore, PlayerSnapshot.FromGame());
    }

    void SelectDiscipline(int korvuId, DisciplineEnum discipline) =>
        RunStep("discipline", ServerService.User.DisciplineSelection(new SelectDisciplineRequestData
        {
            korvuID = korvuId, disciplineID = (int)discipline,
        }),
            result => result is { newDisciplineCards.Count: > 0 });

    void PlayMatch(int korvuId, bool victory)
    {
        game.Wait(ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(
            AzureFunctionKeys.SetGameStartTime, _generatePlayStreamEvent: false));
        server.Clock.Now += TimeSpan.FromMinutes(8);
        QuestsService.instance.UpdateQuestData((int)QuestTrackedStat.GamesPlayed, 1);
        QuestsService.instance.UpdateQuestData((int)QuestTrackedStat.CardsPlayed, 15);
        QuestsService.instance.UpdateQuestData((int)QuestTrackedStat.DamageToEnemyHeroes, 25);
        game.Wait(QuestsService.instance.SendUpdatedTrackedQuestData());
        RunStep("match", PlayerData.EndMatchResults(new EndMatchRequestData
        {
            victory = victory, korvuID = korvuId, opponentName = "Master", opponentKorvuId = 10_001,
        }),
            result => result is not null);
    }

    void ClaimQuests()
    {
        var questsBeforeReload = PlayerData.UserTrackedQuests.allQuests.Values
            .SelectMany(questsOfType => questsOfType.allActiveQuests.Values).ToList();
        // The quests screen may still show quests from before a reload.
        game.Wait(PlayerData.GetQuestData());
        foreach (var quest in questsBeforeReload)
            if (!quest.claimed && quest.currentAmount >= quest.playfabQuestData!.requiredAmount)
            {
                game.Wait(PlayerData.ClaimQuestReward(quest));
                var questType = (QuestTypes)quest.playfabQuestData!.questType;
                Assert.True(PlayerData.UserTrackedQuests.allQuests[questType]
                    .allActiveQuests[quest.playfabQuestData.trackedStat].claimed);
                game.Wait(ServerService.TryRefreshPlayerData());
                AssertServerAgrees("quest");
            }
    }

    void OpenChest()
    {
        var chestBeforeReload = PlayerData.UserTrackedChests.allKorvuChestsData.Values
            .SelectMany(chests => chests.allChests).First();
        // The menu may still show a chest from before a reload.
        game.Wait(PlayerData.FetchPlayerData());
        RunStep("start chest", PlayerData.StartUnlockingChest(chestBeforeReload));
        server.Clock.Now += TimeSpan.FromSeconds(chestBeforeReload.timeToOpen + 1);
        RunStep("open chest", PlayerData.UnlockChestReward(chestBeforeReload), rewards => rewards is { Count: > 0 });
    }

    void BuyAndOpenPacks()
    {
        const int packPrice = 100;
        while (ServerService.User.Currency.Zozove >= packPrice)
            RunStep("buy pack", ServerService.Shop.PurchaseItem("sc_korvu_cardpack1"));
        foreach (var pack in CardPackService.instance.allOwnedCardPackData.allPackByItemID.Values.ToList())
            RunStep("open packs",
                PlayerData.OpenPack(new OpenPackRequest
                {
                    packItemID = pack.itemID, amount = Math.Min(5, pack.inventoryItem.Count),
                }),
                rewards => rewards is { Count: > 0 });
    }

    void BurnAndCraftCards()
    {
        var cards = CardService.instance;
        cards.GetMassBurnValues(out _, out _, out var cardIds, out var countChanges);
        if (cardIds.Count > 0)
            RunStep("burn", cards.SaveCardDismantlingAction(cardIds, countChanges));
        var missingCard = cards.catalogCards.allCatalogDataList.Find(entry =>
            entry.card.cardSetID == (int)DisciplineEnum.Raderidaz && cards.GetNumOwnedCards(entry.id) == 0
            && cards.CanAffordToCraftCard(entry.id));
        if (missingCard is not null)
            RunStep("craft", cards.SaveCardCraftingAction([new CardIDData(missingCard.id, _cardInstanceID: "")], [1]));
    }

    void RunStep(string stepName, Task<bool> task) => RunStep(stepName, task, succeeded => succeeded);

    void RunStep<T>(string stepName, Task<T> task, Func<T, bool> isExpected)
    {
        Assert.True(isExpected(game.Wait(task)), stepName);
        AssertServerAgrees(stepName);
    }

    void AssertServerAgrees(string stepName)
    {
        List<string> serverData = [], gameData = [];
        // The latest quest progress may reach the server a little later.
        for (var attempt = 0; attempt < 5; attempt++)
        {
            (serverData, gameData) = (game.Wait(PlayerSnapshot.FromServer()), PlayerSnapshot.FromGame());
            if (serverData.SequenceEqual(gameData))
                return;
        }
        Assert.Fail($"After '{stepName}' the server has\n{string.Join("\n", serverData.Except(gameData))}\n"
            + $"and the game\n{string.Join("\n", gameData.Except(serverData))}");
    }
}
