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
        var korvu = game.MeetFirstCreature();
        AssertServerAgrees("first start");
        RunStep("name", ServerService.User.UpdateUserDisplayName("Momo"), result => result.Success);
        Assert.Equal("Momo", ServerService.User.UserData.DisplayNameAdjusted);
        // Some screens also read all data again, without informing the rest of the game.
        game.Wait(Player.FetchPlayerData());
        SelectDiscipline(korvu, DisciplineEnum.Raderidaz);
        game.Wait(Player.FetchPlayerData());
        RunStep("rename",
            KorvuService.instance.UpdateKorvuName(new SimpleKorvuItem(KorvuService.instance.GetFullKorvuItemFromInventory(korvu)!) { name = "Biscuit" }));
        Assert.Equal("Biscuit", KorvuService.instance.GetSimpleKorvuInventoryItemList().Single().name);
        RunStep("first deck",
            CardService.instance.AddNewDeckToData(CardService.instance.CreateNewDeck(korvu, addCards: true)));
        Assert.Equal(korvu, CardService.instance.CurrentPlayerDeck!.kavomariID);

        for (var day = 0; day < 7; day++)
        {
            for (var match = 0; match < 10; match++)
                PlayMatch(korvu, victory: match % 3 != 0);
            ClaimQuests();
            OpenChest();
            BuyAndOpenPacks();
            BurnAndCraftCards();
            server.Time.Now += TimeSpan.FromDays(1);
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
        // Collects the gift here. Otherwise the other device would show it.
        game.Wait(FSM_Hub.DisplayCommunityMessage());
        var possessions = PlayerSnapshot.FromGame();
        game.Dispose();
        game = new HeadlessGame(server);
        // Accounts are switched in the menu. A new player reaches the menu only after the first creature was created.
        game.MeetFirstCreature();
        Assert.NotEqual(possessions, PlayerSnapshot.FromGame());
        var isSignedIn = false;
        ServerService.OnUserSignedIn += _ => isSignedIn = true;
        Assert.True(game.Wait(ServerService.Server.Authentication.SigninWithAuthenticator(
            AuthenticationServices.PlayFab, details)).Success);
        game.PlayUntil(() => isSignedIn);
        game.Wait(Service.Get<SocialsService>().RefreshFriendsList());
        AssertServerAgrees("another device");
        Assert.Equal(possessions, PlayerSnapshot.FromGame());
    }

    void SelectDiscipline(int korvu, DisciplineEnum discipline) =>
        RunStep("discipline", ServerService.User.DisciplineSelection(new SelectDisciplineRequestData
        {
            korvuID = korvu, disciplineID = (int)discipline,
        }),
            selected => selected is { newDisciplineCards.Count: > 0 });

    void PlayMatch(int korvu, bool victory)
    {
        game.Wait(ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(
            AzureFunctionKeys.SetGameStartTime, false));
        server.Time.Now += TimeSpan.FromMinutes(8);
        QuestsService.instance.UpdateQuestData((int)QuestTrackedStat.GamesPlayed, 1);
        QuestsService.instance.UpdateQuestData((int)QuestTrackedStat.CardsPlayed, 15);
        QuestsService.instance.UpdateQuestData((int)QuestTrackedStat.DamageToEnemyHeroes, 25);
        game.Wait(QuestsService.instance.SendUpdatedTrackedQuestData());
        RunStep("match", Player.EndMatchResults(new EndMatchRequestData
        {
            victory = victory, korvuID = korvu, opponentName = "Master", opponentKorvuId = 10_001,
        }),
            result => result is not null);
    }

    void ClaimQuests()
    {
        foreach (var quest in Player.UserTrackedQuests.allQuests.Values.SelectMany(period =>
            period.allActiveQuests.Values).ToList())
            if (!quest.claimed && quest.currentAmount >= quest.playfabQuestData!.requiredAmount)
            {
                // The quests have new records now, but the screen still uses the old one.
                game.Wait(Player.GetQuestData());
                game.Wait(Player.ClaimQuestReward(quest));
                Assert.True(Player.UserTrackedQuests.allQuests[(QuestTypes)quest.playfabQuestData!.questType].allActiveQuests[quest.playfabQuestData.trackedStat].claimed);
                // The quests screen also does this, because the reward does not include experience.
                game.Wait(ServerService.RefreshPlayer());
                AssertServerAgrees("quest");
            }
    }

    void OpenChest()
    {
        var chest = Player.UserTrackedChests.allKorvuChestsData.Values.SelectMany(chests => chests.allChests).First();
        game.Wait(Player.FetchPlayerData());
        RunStep("start chest", Player.StartUnlockingChest(chest));
        server.Time.Now += TimeSpan.FromSeconds(chest.timeToOpen + 1);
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
        // The last progress of the quests may not have reached the server yet.
        List<string> server = [], known = [];
        for (var i = 0; i < 5; i++)
        {
            (server, known) = (game.Wait(PlayerSnapshot.FromServer()), PlayerSnapshot.FromGame());
            if (server.SequenceEqual(known))
                return;
        }
        Assert.Fail($"After '{step}' the server has\n{string.Join("\n", server.Except(known))}\nand the game\n{string.Join("\n", known.Except(server))}");
    }
}
