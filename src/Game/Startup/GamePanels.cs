/*
 * Decides which panels the game has and in what order they cover each other, and wraps them in a
 * prefab for the panel service. The list in All is the single source: the selection for the time
 * before sign-in is filtered from it, so a new panel has to be entered only once. Either list goes
 * through CreateSettings and then CreatePrefab, which hands the settings to the UIPanelService
 * when the prefab's callback runs.
 */
using Korvu.Game.Screens.Account;
using Korvu.Game.Screens.Armoury;
using Korvu.Game.Screens.Battle;
using Korvu.Game.Screens.Battle.PreBattle;
using Korvu.Game.Screens.Collection;
using Korvu.Game.Screens.Creation;
using Korvu.Game.Screens.Decks;
using Korvu.Game.Screens.MainMenu;
using Korvu.Game.Screens.Packs;
using Korvu.Game.Screens.Popups;
using Korvu.Game.Screens.Quests;
using Korvu.Game.Screens.Results;
using Korvu.Game.Screens.Rewards.Chests;
using Korvu.Game.Screens.Rewards.Opening;
using Korvu.Game.Screens.Settings;
using Korvu.Game.Screens.Shop;
using Korvu.Game.Screens.Social;
using Korvu.Game.Screens.Status;
using Korvu.Game.Tutorial.Overlays;
using Korvu.Game.UI.Alerts;

namespace Korvu.Game.Startup;

public static class GamePanels
{
    /// <summary>
    /// Computed on each read: the panel list, the settings and the prefab are all built again, so a
    /// caller that needs one instance should keep the result.
    /// </summary>
    public static ServicePrefab Prefab => CreatePrefab(CreateSettings(All));

    public static ServicePrefab PrefabBeforeSignIn => CreatePrefab(CreateSettings(UsableWithoutSignIn));

    /// <summary>
    /// Filtering keeps the order of All, so the remaining panels still run from back to front. A
    /// panel whose NeedsSignIn is true is missing here, and so also from PrefabBeforeSignIn.
    /// </summary>
    public static IReadOnlyList<UIPanelReference> UsableWithoutSignIn =>
        [.. All.Where(static panel => !panel.NeedsSignIn)];

    /// <summary>Ordered from back to front.</summary>
    public static IReadOnlyList<UIPanelReference> All =>
    [
        PNL_Background2D.Sunburst,
        PNL_Background2D.DojoYard,
        PNL_Background3D.Template,
        PNL_MainMenu.Template,
        PNL_DeckSelection.Template,
        PNL_Kavomari.Template,
        PNL_DeckBuilding.Template,
        PNL_Shop.Template,
        PNL_Armory.Template,
        PNL_NavBar.Template,
        PNL_Quests.Template,
        PNL_Armory_CardsOverlay.Template,
        PNL_Armory_DisciplineView.Template,
        PNL_Armory_PackSelection.Template,
        PNL_Social.Template,
        PNL_AddFriendPopup.Template,
        PNL_ChestUnlockPanel.Template,
        PNL_ShopPurchasePagePopup.Template,
        PNL_SubCategoryPurchasePage.Template,
        PNL_MatchMaking.Template,
        PNL_VerseAI.Template,
        PNL_RankInfoPopup.Template,
        PNL_PlayOptions.Template,
        PNL_OutOfStamina.Template,
        PNL_Activities.Template,
        PNL_Tutorial.Template,
        PNL_Version.Template,
        PNL_Splash.Template,
        PNL_GameplayUI.Template,
        PNL_GameplayDebug.Template,
        PNL_Loading.Template,
        PNL_YourTurnPopup.Template,
        PNL_PreBattle.Template,
        PNL_StartingPlayer.Template,
        PNL_HandSelection.Template,
        PNL_PostBattle_ResultsPopup.Template,
        PNL_FTUE_PostBattle_ResultsPopup.Template,
        PNL_PostBattle_QuestUpdates.Template,
        PNL_PostBattle_PlayerXP.Template,
        PNL_PostBattle_KavomariXP.Template,
        PNL_PostBattle_Rewards.Template,
        PNL_PostBattle_Rank.Template,
        PNL_KavomariCreation.Template,
        PNL_ResigningPopup.Template,
        PNL_SelectATarget.Template,
        PNL_FTUEOverlays.Template,
        PNL_DialoguePopup.Template,
        PNL_Settings.Template,
        PNL_AccountCreation.Template,
        PNL_AccountLinking.Template,
        PNL_AccountSwitching.Template,
        PNL_RewardOpening.Template,
        PNL_CommunityMessage.Template,
        PNL_ChallengeOutgoing.Template,
        PNL_ChallengeIncoming.Template,
        PNL_DeckSelectionPopup.Template,
        PNL_YesNoPopup.Template,
        PNL_KavomariRetirement.Template,
        PNL_PurchaseAcknowledgementPopup.Template,
        KorvCreation_TraitRarities.Template,
        PNL_TextInputPopup.Template,
        PNL_Alert.Template,
        PNL_SimpleAlert.Template,
        PNL_RematchPopup.Template,
        PNL_TorviksFavour.Template,
        PNL_WaitForServerPopup.Template,
        PNL_AppInterruptionsPopup.Template,
        PNL_GameStatusPopup.Template,
    ];

    /// <summary>
    /// The order of the given list is passed on unchanged. In All, for example, PNL_GameStatusPopup
    /// comes last and thus lies in front of PNL_AppInterruptionsPopup, the entry before it.
    /// </summary>
    static UIPanelSettings CreateSettings(IReadOnlyList<UIPanelReference> panels) => new()
    {
        DefaultCanvas = new UICanvasSettings("Canvas_Panels"),
        LockUICameraToMainCameraPos = false,
        PanelPrefabs = panels,
    };

    /// <summary>
    /// Takes settings from outside too, so a caller can build a service with its own choice of
    /// panels. The right side of the tuple is evaluated first: the SafeArea is added to the
    /// service's own object before Settings and SafeArea are assigned.
    /// </summary>
    public static ServicePrefab CreatePrefab(UIPanelSettings settings) =>
        ServicePrefab.Create<UIPanelService>(service =>
            (service.Settings, service.SafeArea) = (settings, service.Object.Add<SafeArea>()));
}
