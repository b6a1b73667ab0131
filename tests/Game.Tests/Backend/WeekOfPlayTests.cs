using Korvu.Game.Screens.Flow;
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server;
using Korvu.Server.PlayFab;
using Xunit.Abstractions;

namespace Korvu.Game.Tests.Backend;

/// <summary>Simulates a player for a week. After each step, the game must have the same data as the server.</summary>
public sealed class WeekOfPlayTests(ITestOutputHelper output) : IDisposable
{
    readonly PrivateServer server = new();
    HeadlessGame game = null!;

    static UserPlayerHolder Player => ServerService.User.UserPlayerData;

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    [Fact]
    public void The_game_and_the_server_store_the_same_data_all_week()
    {
        game = new HeadlessGame(server);
        var korvuId = game.WaitForFirstCreature();
        AssertServerAgrees("first start");
        RunStep("name", ServerService.User.UpdateUserDisplayName("Momo"), result => result.Success);
        Assert.Equal("Momo", ServerService.User.UserData.DisplayNameAdjusted);
        // Some screens reload all data. This must not disturb the next steps.
        game.Wait(Player.FetchPlayerData());
        SelectDiscipline(korvuId, DisciplineEnum.Raderidaz);
        game.Wait(Player.FetchPlayerData());
        var korvu = KorvuService.instance.GetFullKorvuItemFromInventory(korvuId)!;
        RunStep("rename", KorvuService.instance.UpdateKorvuName(new SimpleKorvuItem(korvu) { name = "Biscuit" }));
        Assert.Equal("Biscuit", KorvuService.instance.GetSimpleKorvuInventoryItemList().Single().name);
        RunStep("first deck",
            CardService.instance.AddNewDeckToData(CardService.instance.CreateNewDeck(korvuId, addCards: true)));
        Assert.Equal(korvuId, CardService.instance.CurrentPlayerDeck!.kavomariID);

        for (var day = 0; day < 7; day++)
        {
            for (var match = 0; match < 10; match++)
                PlayMatch(korvuId, victory: match % 3 != 0);
            ClaimQuests();
            OpenChest();
            BuyAndOpenPacks();
            BurnAndCraftCards();
            server.Clock.Now += TimeSpan.FromDays(1);
            RunStep("next day", Player.GetQuestData(), quests => quests is not null);
        }
        MakeFriend();
        ContinueOnAnotherDevice();
        output.WriteLine(string.Join("\n", PlayerSnapshot.FromGame().Where(line => !line.StartsWith("card"))));
    }

    void MakeFriend()
    {
        var socials = Service.Get<SocialsService>();
        using var yuki = new BackendConnection(server.Address);
        game.Wait(yuki.CallAsync(new SignInWithDevice("The device of Yuki", CreateAccount: true)));
        game.Wait(yuki.CallAsync(new SetDisplayName("Yuki#7")));
        socials.SendFriendRequestByName("Yuki#7");
        game.PlayUntil(() => socials.FriendsList.Count > 0);
        game.Wait(yuki.TryCallFunctionAsync("AcceptFriendRequest",
            new FriendRequestData { userID = ServerService.User.UserData.UserMasterId }));
        game.PlayUntil(() => socials.FriendsList is [{ Status: FriendStatus.ConfirmedFriend }], speed: 20);
    }

    /// <summary>Signs in on another device, which must then have the same data.</summary>
    void ContinueOnAnotherDevice()
    {
        var details = new UserSigninDetails("momo@example.org", "biscuits for all");
        Assert.True(game.Wait(ServerService.Server.Authentication.LinkService(
            LinkingServices.PlayFab, details)).Success);
        // Collects the gift from the developers' news now. Otherwise the other device would collect it.
        game.Wait(FSM_Hub.DisplayCommunityMessage());
        var playerData = PlayerSnapshot.FromGame();
        game.Dispose();
        game = new HeadlessGame(server);
        // Players switch accounts in the menu, which opens only after they have created a creature.
        game.WaitForFirstCreature();
        Assert.NotEqual(playerData, PlayerSnapshot.FromGame());
        var isSignedIn = false;
        ServerService.OnUserSignedIn += _ => isSignedIn = true;
        Assert.True(game.Wait(ServerService.Server.Authentication.SigninWithAuthenticator(
            AuthenticationServices.PlayFab, details)).Success);
        game.PlayUntil(() => isSignedIn);
        game.Wait(Service.Get<SocialsService>().RefreshFriendsList());
        AssertServerAgrees("another device");
        Assert.Equal(playerData, PlayerSnapshot.FromGame());
    }

    void SelectDiscipline(int korvuId, DisciplineEnum discipline) =>
        RunStep("discipline", ServerService.User.DisciplineSelection(new SelectDisciplineRequestData
        {
            korvuID = korvuId, disciplineID = (int)discipline,
        }),
            selected => selected is { newDisciplineCards.Count: > 0 });

    void PlayMatch(int korvuId, bool victory)
    {
        game.Wait(ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(
            AzureFunctionKeys.SetGameStartTime, false));
        server.Clock.Now += TimeSpan.FromMinutes(8);
        QuestsService.instance.UpdateQuestData((int)QuestTrackedStat.GamesPlayed, 1);
        QuestsService.instance.UpdateQuestData((int)QuestTrackedStat.CardsPlayed, 15);
        QuestsService.instance.UpdateQuestData((int)QuestTrackedStat.DamageToEnemyHeroes, 25);
        game.Wait(QuestsService.instance.SendUpdatedTrackedQuestData());
        RunStep("match", Player.EndMatchResults(new EndMatchRequestData
        {
            victory = victory, korvuID = korvuId, opponentName = "Master", opponentKorvuId = 10_001,
        }),
            result => result is not null);
    }

    void ClaimQuests()
    {
        foreach (var quest in Player.UserTrackedQuests.allQuests.Values.SelectMany(period =>
            period.allActiveQuests.Values).ToList())
            if (!quest.claimed && quest.currentAmount >= quest.playfabQuestData!.requiredAmount)
            {
                // Reloading makes this quest outdated. The quests screen may also claim an outdated quest.
                game.Wait(Player.GetQuestData());
                game.Wait(Player.ClaimQuestReward(quest));
                Assert.True(Player.UserTrackedQuests.allQuests[(QuestTypes)quest.playfabQuestData!.questType]
                    .allActiveQuests[quest.playfabQuestData.trackedStat].claimed);
                // Like the quests screen, reloads the player to get the new experience.
                game.Wait(ServerService.RefreshPlayer());
                AssertServerAgrees("quest");
            }
    }

    void OpenChest()
    {
        var chest = Player.UserTrackedChests.allKorvuChestsData.Values.SelectMany(chests => chests.allChests).First();
        game.Wait(Player.FetchPlayerData());
        RunStep("start chest", Player.StartUnlockingChest(chest));
        server.Clock.Now += TimeSpan.FromSeconds(chest.timeToOpen + 1);
        RunStep("open chest", Player.UnlockChestReward(chest), rewards => rewards is { Count: > 0 });
    }

    void BuyAndOpenPacks()
    {
        while (ServerService.User.Currency.Zozove >= 100)
            RunStep("buy pack", ServerService.Shop.PurchaseItem("sc_korvu_cardpack1"));
        foreach (var pack in CardPackService.instance.allOwnedCardPackData.allPackByItemID.Values.ToList())
            RunStep("open packs",
                Player.OpenPack(new OpenPackRequest
                {
                    packItemID = pack.itemID, amount = Math.Min(5, pack.inventoryItem.Count),
                }),
                rewards => rewards is { Count: > 0 });
    }

    void BurnAndCraftCards()
    {
        var cards = CardService.instance;
        cards.GetMassBurnValues(out _, out _, out var ids, out var amounts);
        if (ids.Count > 0)
            RunStep("burn", cards.SaveCardDismantlingAction(ids, amounts));
        var missingCard = cards.catalogCards.allCatalogDataList.Find(entry =>
            entry.card.cardSetID == (int)DisciplineEnum.Raderidaz && cards.GetNumOwnedCards(entry.id) == 0
            && cards.CanAffordToCraftCard(entry.id));
        if (missingCard is not null)
            RunStep("craft", cards.SaveCardCraftingAction([new CardIDData(missingCard.id, "")], [1]));
    }

    void RunStep(string step, Task<bool> work) => RunStep(step, work, done => done);

    void RunStep<T>(string step, Task<T> work, Func<T, bool> isExpected)
    {
        Assert.True(isExpected(game.Wait(work)), step);
        AssertServerAgrees(step);
    }

    void AssertServerAgrees(string step)
    {
        List<string> serverData = [], gameData = [];
        // The latest quest progress may not have reached the server yet, so this tries several times.
        for (var i = 0; i < 5; i++)
        {
            (serverData, gameData) = (game.Wait(PlayerSnapshot.FromServer()), PlayerSnapshot.FromGame());
            if (serverData.SequenceEqual(gameData))
                return;
        }
        Assert.Fail($"After '{step}' the server has\n{string.Join("\n", serverData.Except(gameData))}\n"
            + $"and the game\n{string.Join("\n", gameData.Except(serverData))}");
    }
}
