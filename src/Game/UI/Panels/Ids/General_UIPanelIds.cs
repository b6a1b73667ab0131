/*
 * Defines ids for the navigation bar, alerts, card packs and other panels outside the hub and
 * match lists. The fields are static readonly rather than const because PanelID is a struct, which
 * C# does not allow as the type of a constant. All but YesNo take their text from nameof, so
 * renaming one of them changes its id.
 */
namespace Korvu.Game.UI;

[PanelIds]
public static class General_UIPanelIds
{
    public static readonly PanelID NavBar = nameof(NavBar);
    public static readonly PanelID Alert = nameof(Alert);
    public static readonly PanelID SimpleAlert = nameof(SimpleAlert);
    public static readonly PanelID WaitForServer = nameof(WaitForServer);
    /// <summary>
    /// The text differs from the field name, so a lookup must use this field or the text
    /// "DefaultYesNo". The text "YesNo" would give an unequal id.
    /// </summary>
    public static readonly PanelID YesNo = "DefaultYesNo";
    public static readonly PanelID TextInput = nameof(TextInput);
    public static readonly PanelID Version = nameof(Version);
    public static readonly PanelID ChestUnlockPanel = nameof(ChestUnlockPanel);
    public static readonly PanelID AppInterruptions = nameof(AppInterruptions);
    public static readonly PanelID GameStatus = nameof(GameStatus);
    public static readonly PanelID DefaultNoBtns = nameof(DefaultNoBtns);
    public static readonly PanelID ConfirmDeck = nameof(ConfirmDeck);
    public static readonly PanelID FoilCardPacks = nameof(FoilCardPacks);
    public static readonly PanelID NormalCardPacks = nameof(NormalCardPacks);
    public static readonly PanelID RareCardPacks = nameof(RareCardPacks);
    public static readonly PanelID Traits = nameof(Traits);
    public static readonly PanelID FTUEOverlays = nameof(FTUEOverlays);
    public static readonly PanelID VerseAI = nameof(VerseAI);
    public static readonly PanelID PurchaseSuccessful = nameof(PurchaseSuccessful);
    public static readonly PanelID KavomariRetirement = nameof(KavomariRetirement);
}
