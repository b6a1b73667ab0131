/*
 * Gives the match panels ids that other code can use without repeating text. Each field is a
 * PanelID made through the implicit conversion from string, and nameof makes its text equal to the
 * field's own name. Renaming a field therefore changes the id, so text that spells the same id
 * elsewhere must change with it. Ids compare by exact, case-sensitive text.
 */
namespace Korvu.Game.UI;

/// <summary>The screens and popups before, during and after a match.</summary>
[PanelIds]
public static class CardGame_UIPanelIds
{
    public static readonly PanelID PreBattle = nameof(PreBattle);
    public static readonly PanelID StartingPlayer = nameof(StartingPlayer);
    public static readonly PanelID HandSelection = nameof(HandSelection);
    public static readonly PanelID Battle = nameof(Battle);
    public static readonly PanelID ResigningPopup = nameof(ResigningPopup);
    public static readonly PanelID RematchPopup = nameof(RematchPopup);
    public static readonly PanelID PostBattle_ResultsPopup = nameof(PostBattle_ResultsPopup);
    public static readonly PanelID PostBattle_ActivateFriendKorv = nameof(PostBattle_ActivateFriendKorv);
    public static readonly PanelID PostBattle_ActivateKavomariTraits = nameof(PostBattle_ActivateKavomariTraits);
    public static readonly PanelID PostBattle_PlayerXP = nameof(PostBattle_PlayerXP);
    public static readonly PanelID PostBattle_KavomariXP = nameof(PostBattle_KavomariXP);
    public static readonly PanelID PostBattle_Rewards = nameof(PostBattle_Rewards);
    public static readonly PanelID PostBattle_QuestResults = nameof(PostBattle_QuestResults);
    public static readonly PanelID PostBattle_Rank = nameof(PostBattle_Rank);
    public static readonly PanelID YourTurnPopup = nameof(YourTurnPopup);
    public static readonly PanelID Gameplay = nameof(Gameplay);
    public static readonly PanelID GameplayDebug = nameof(GameplayDebug);
    /// <summary>
    /// This text differs from that of PostBattle_ResultsPopup, so the two ids are unequal and can
    /// stand for separate panels.
    /// </summary>
    public static readonly PanelID FTUE_PostBattle_ResultsPopup = nameof(FTUE_PostBattle_ResultsPopup);
    public static readonly PanelID SelectATarget = nameof(SelectATarget);
}
