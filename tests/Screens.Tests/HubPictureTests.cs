/*
 * Tours the main menu, its popups, the play options, the quests and the social page on a temporary
 * server, and fails if a text's layout reports that it was truncated. At each stop
 * SavePicturesAndCheckTexts lets the screen settle, takes one screenshot per language and adds the
 * truncated texts to a shared list. That list is checked only at the end, so one run reports the
 * findings of the whole tour. The order of the stops matters, as many start from the screen that
 * the previous one left open.
 */
using Korvu.Engine.Text;
using Korvu.Engine.Windows;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.MainMenu;
using Korvu.Game.Screens.Quests;
using Korvu.Game.Screens.Social;
using Korvu.Game.Tests.Backend;
using Korvu.Records.Content;
using Korvu.Server.PlayFab;
using static Korvu.Records.Backend.PlayfabDataClasses.AllTrackedQuestData;

namespace Korvu.Screens.Tests;

/// <summary>Saves pictures of the menus in every language.</summary>
public sealed class HubPictureTests
{
    [Fact]
    public void No_text_of_the_menus_is_cut_off_in_any_language()
    {
        var truncatedTexts = new List<string>();
        using var server = new TemporaryServer();
        // Does not wait for the start yet, so that the window exists before WaitForStart runs. The
        // using declarations dispose of the window first, then the game, then the server.
        using var game = new HeadlessGame(server, waitForStart: false, playerHasKorvu: true);
        var world = game.World;
        using var window = new GameWindow(world, width: 1280, height: 720) { DrawsFrames = false };
        game.WaitForStart();
        game.WaitForMainMenu();
        // The menu shows the new deck only after it has been opened again.
        FSM_Hub.FSM.ChangeState("MainMenu");
        var panels = Service.Get<UIPanelService>();
        var menu = panels.GetPanel<PNL_MainMenu>();

        SavePicturesAndCheckTexts("menu");
        menu.UI_EnableDrownDown();
        SavePicturesAndCheckTexts("region");
        menu.UI_SelectNewGameMode(GameModeType.Practice);
        SavePicturesAndCheckTexts("masters");
        menu.UI_OpenRankInfoPopup();
        SavePicturesAndCheckTexts("belts");
        ClosePopup(Hub_UIPanelIds.RankInfoPopup);
        // These popups are opened directly by their id, so no search for a match, challenge or
        // friend request has to be under way.
        foreach (var popupId in new[] { Hub_UIPanelIds.MatchMakingPopup, Hub_UIPanelIds.Matchmaking_ChallengeOutgoing,
            Hub_UIPanelIds.Matchmaking_ChallengeIncoming, Framework_UIPanelIds.Loading,
            Hub_UIPanelIds.Social_AddFriendPopup })
        {
            panels.Show(popupId);
            SavePicturesAndCheckTexts($"{popupId}");
            ClosePopup(popupId);
        }

        panels.ShowPanelSetOnly([Hub_UIPanelIds.PlayOptions, Background_UIPanelIds.SolidColourBackdrop_2D]);
        SavePicturesAndCheckTexts("ways to play");
        panels.GetPanel<PNL_PlayOptions>().SelectOrDeselectMode(GameModeType.Ranked);
        SavePicturesAndCheckTexts("decks to play");
        FSM_Hub.FSM.ChangeState("MainMenu");
        FinishAnimations();

        FSM_Hub.FSM.ChangeState("Quests");
        FinishAnimations();
        // A finished quest has a button, which leaves less space for the text.
        panels.GetPanel<PNL_Quests>().dailyQuestGroups.Setup(QuestTypes.Daily, CreateFinishedQuests(QuestTypes.Daily));
        panels.GetPanel<PNL_Quests>().weeklyQuestGroups.Setup(QuestTypes.Weekly,
            CreateFinishedQuests(QuestTypes.Weekly));
        SavePicturesAndCheckTexts("quests");
        FSM_Hub.FSM.ChangeState("MainMenu");
        FinishAnimations();

        menu.UI_ShowSocialPage();
        FinishAnimations();
        SavePicturesAndCheckTexts("no friends");
        // The server does not know the players below, so synchronising with it would remove them.
        var socials = Service.Get<SocialsService>();
        socials.StopAutoSyncing();
        socials.BlockSocialsSync();
        FinishAnimations();
        socials.RecentUsersList.recentUsers.Add(new("1", "Yesterday#1"));
        socials.BlockList.blockList.Add(new() { userID = "2", displayName = "Cat person#2" });
        var gameStates = Enum.GetValues<FriendGameState>();
        // Friend 0 has sent a request, friend 1 has yet to answer one, and friends 2 to 8 are
        // confirmed. The remainder hands out the game states in turn, starting again after the
        // last.
        ServerService.User.Friends.AddRange(Enumerable.Range(0, 9).Select(i => new PlayFabFriend
        {
            Id = $"{i * 7919}", DisplayName = $"Friend of dogs {i}#{i}", GameState = gameStates[i % gameStates.Length],
            Status = i == 0 ? FriendStatus.RequestReceived : i == 1 ? FriendStatus.RequestPending
                : FriendStatus.ConfirmedFriend,
        }));
        panels.GetPanel<PNL_Social>().Resync();
        SavePicturesAndCheckTexts("friends");
        panels.GetPanel<PNL_Social>().UI_OnFriendEntryPressed(world.FindAll<UI_Social_FriendEntry>().ElementAt(2));
        SavePicturesAndCheckTexts("friend");
        // Opens the collapsed sections, so that the recent and blocked players are on show for the
        // presses and pictures that follow.
        foreach (var header in world.FindAll<UI_AccordionHeader>())
            header.Expand();
        panels.GetPanel<PNL_Social>().UI_OnRecentPlayerEntryPressed(world.FindAll<UI_Social_RecentUserEntry>().First());
        SavePicturesAndCheckTexts("stranger");
        panels.GetPanel<PNL_Social>()
            .UI_OnBlockedPlayerEntryPressed(world.FindAll<UI_Social_BlockedUserEntry>().First());
        SavePicturesAndCheckTexts("blocked");
        menu.UIPanelService.GetPanel<PNL_Social>().UI_OnBackgroundPress();
        FinishAnimations();
        // Closing the social page has to lead back to the main menu.
        Assert.Equal("Hub.MainMenu", GameFSM.FSM.CurrentStatePath);
        Assert.True(truncatedTexts.Count == 0, "Cut off: " + string.Join("; ", truncatedTexts));

        // Sets each shipped quest of the type to its required amount, so a quest that needs 5
        // stands at 5 of 5. ToDictionary throws if two quests share an id.
        static TrackedQuestType CreateFinishedQuests(QuestTypes questType) => new()
        {
            allActiveQuests = GameTables.Shipped.Quests.allPlayfabQuestData.Where(quest =>
                quest.questType == (int)questType)
                .ToDictionary(quest => quest.questID,
                    quest => new TrackedQuestData { currentAmount = quest.requiredAmount, playfabQuestData = quest }),
        };

        // Clears Locked before cancelling, so that the flag can't keep the popup open for the next
        // picture.
        void ClosePopup(PanelID popupId)
        {
            panels.GetPanel(popupId).Locked = false;
            panels.GetPanel(popupId).UI_ClosePopup_Cancel();
            FinishAnimations();
        }

        void SavePicturesAndCheckTexts(string menuName)
        {
            FinishAnimations();
            // Waits up to 300 times 20 ms, about 6 seconds of real time, while frames keep the
            // game going. Sleeping gives background loading time to finish. When the limit is
            // reached, the pictures are taken anyway.
            for (var i = 0; i < 300 && !IHasLoadingState.AreAllReady(world); i++)
            {
                Thread.Sleep(20);
                window.RunFrame(0.03f);
            }
            foreach (var language in Enum.GetValues<LocLanguages>())
            {
                LocManager.SetLanguage(language);
                // One frame lets the labels take over the new language before the picture is saved
                // and the truncation is read.
                window.RunFrame(1 / 30f);
                window.SaveScreenshot(Path.Combine(AppContext.BaseDirectory, "pictures", "hub",
                    $"{menuName}-{language}.png"));
                truncatedTexts.AddRange(world.FindAll<TextMesh>().Where(static text => text.Layout.IsTruncated)
                    .Select(text => $"{menuName}, {language}: {text.Text}"));
            }
            // Returns to English, so that each menu is opened in the same language.
            LocManager.SetLanguage(LocLanguages.English);
        }

        // Runs 12 frames of 0.12 seconds, 1.44 seconds of game time. Only the last two, with i at
        // 10 and 11, are drawn, which spares the work of drawing the animation itself.
        void FinishAnimations()
        {
            for (var i = 0; i < 12; i++)
            {
                window.DrawsFrames = i >= 10;
                window.RunFrame(0.12f);
            }
            window.DrawsFrames = false;
        }
    }
}
