/*
 * Names the panels of the menus, such as decks, shop, social and accounts, and the popups around
 * them. nameof turns a field's name into a string, which PanelID converts implicitly, so the id in
 * a log message matches the field to search for. The ids are flat text: an underscore or a shared
 * beginning creates no link between two panels.
 */
namespace Korvu.Game.UI;

/// <summary>The menus and their popups.</summary>
[PanelIds]
public static class Hub_UIPanelIds
{
    public static readonly PanelID MainMenu = nameof(MainMenu);
    public static readonly PanelID SettingsPopup = nameof(SettingsPopup);
    public static readonly PanelID PlayOptions = nameof(PlayOptions);
    public static readonly PanelID DeckBuilding = nameof(DeckBuilding);
    public static readonly PanelID DeckSelection = nameof(DeckSelection);
    public static readonly PanelID Activities = nameof(Activities);
    public static readonly PanelID Quests = nameof(Quests);
    public static readonly PanelID Shop = nameof(Shop);
    public static readonly PanelID Social = nameof(Social);
    public static readonly PanelID MatchMakingPopup = nameof(MatchMakingPopup);
    /// <summary>
    /// "Matchmaking" is spelled here with a small second m, unlike in MatchMakingPopup. Ids are
    /// case-sensitive, so text that spells one by hand must keep the exact case.
    /// </summary>
    public static readonly PanelID Matchmaking_ChallengeOutgoing = nameof(Matchmaking_ChallengeOutgoing);
    public static readonly PanelID Matchmaking_ChallengeIncoming = nameof(Matchmaking_ChallengeIncoming);
    public static readonly PanelID OutOfStaminaPopup = nameof(OutOfStaminaPopup);
    public static readonly PanelID Tutorial = nameof(Tutorial);
    public static readonly PanelID AccountCreation = nameof(AccountCreation);
    public static readonly PanelID AccountLinking = nameof(AccountLinking);
    public static readonly PanelID AccountSwitching = nameof(AccountSwitching);
    public static readonly PanelID KavomariCreation = nameof(KavomariCreation);
    public static readonly PanelID DialoguePopup = nameof(DialoguePopup);
    public static readonly PanelID Armory = nameof(Armory);
    public static readonly PanelID RewardOpeningPopup = nameof(RewardOpeningPopup);
    /// <summary>
    /// This id is not equal to DeckSelection, so code that shows or hides one of them by id does
    /// not address the other.
    /// </summary>
    public static readonly PanelID DeckSelectionPopup = nameof(DeckSelectionPopup);
    public static readonly PanelID Kavomari = nameof(Kavomari);
    /// <summary>
    /// The part before the underscore is ordinary text. This id does not equal Armory, and PanelID
    /// offers no match by prefix.
    /// </summary>
    public static readonly PanelID Armory_CardsOverlay = nameof(Armory_CardsOverlay);
    public static readonly PanelID Social_AddFriendPopup = nameof(Social_AddFriendPopup);
    public static readonly PanelID Shop_PurchasePagePopup = nameof(Shop_PurchasePagePopup);
    public static readonly PanelID Shop_SubCategoryPurchasePagePopup = nameof(Shop_SubCategoryPurchasePagePopup);
    public static readonly PanelID LevelUp = nameof(LevelUp);
    public static readonly PanelID Armory_PackSelection = nameof(Armory_PackSelection);
    public static readonly PanelID VsAiPopup = nameof(VsAiPopup);
    public static readonly PanelID RankInfoPopup = nameof(RankInfoPopup);
    public static readonly PanelID Armory_DisciplineView = nameof(Armory_DisciplineView);
    public static readonly PanelID TorviksFavourReward = nameof(TorviksFavourReward);
    public static readonly PanelID CommunityMessagePopup = nameof(CommunityMessagePopup);
}
