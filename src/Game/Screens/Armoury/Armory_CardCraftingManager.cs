/*
 * Shows, for each rarity, how many extra copies there are and what they are worth, and offers to
 * burn them all. AddTo builds the board closed; ToggleShowContent opens it and calls Refresh,
 * which fetches the totals and the cards to burn. A confirmed press hands those cards to the
 * listeners of MassBurnAction, since this class burns nothing itself.
 */
using Korvu.Audio;
using Korvu.Engine.Text;
using Korvu.Game.Screens.Popups;
using Quorvell.Events;

namespace Korvu.Game.Screens.Armoury;

/// <summary>
/// A board with a button that burns extra copies: those that exceed the limit for one card in a deck.
/// </summary>
public sealed class Armory_CardCraftingManager : Component
{
    SceneObject m_content = null!, nothingToBurnHint = null!, m_massBurnInfo = null!, m_massBurnButton = null!;
    UILocLabelTextMesh m_essenceBalanceText = null!, m_massBurnValueText = null!;
    Armory_CardCraftingPanelElement[] m_panelElements = [];
    Button infoButton = null!;
    int m_essence, m_massBurnValueTotal;
    /// <summary>
    /// Parallel to m_currentCardDeltasPerID: the entries at the same index belong together. Refresh
    /// replaces both lists.
    /// </summary>
    List<CardIDData> m_currentCardIDs = [];
    List<int> m_currentCardDeltasPerID = [];

    /// <summary>Receives the cards to burn, and how many copies of each, as negative numbers.</summary>
    public event Action<List<CardIDData>, List<int>>? MassBurnAction;

    /// <summary>
    /// The balance label comes from the caller and may lie outside the board; Refresh writes to it.
    /// </summary>
    internal static Armory_CardCraftingManager AddTo(SceneObject parent, UILocLabelTextMesh balanceText) =>
        parent.Add<Armory_CardCraftingManager>(manager =>
        {
            manager.m_essenceBalanceText = balanceText;
            manager.AddWidgets();
        });

    public void Refresh()
    {
        m_essence = ServerService.User.Currency.Essence;
        m_essenceBalanceText.SetTextDirectly(LocManager.FormatNumber(m_essence));
        // The counts and values are indexed by the rarity's number, the same one that each panel
        // element holds.
        m_massBurnValueTotal = CardService.instance.GetMassBurnValues(out var cardCounts, out var essenceValues,
            out m_currentCardIDs, out m_currentCardDeltasPerID);
        m_massBurnValueText.SetTextDirectly($"+{LocManager.FormatNumber(m_massBurnValueTotal)}");
        foreach (var element in m_panelElements)
            element.Refresh(cardCounts[(int)element.Rarity], essenceValues[(int)element.Rarity]);
        // Button and hint share one place, so exactly one of them is active. A total of 0 shows
        // the hint.
        m_massBurnButton.SetActive(m_massBurnValueTotal > 0);
        nothingToBurnHint.SetActive(m_massBurnValueTotal <= 0);
    }

    /// <summary>Returns whether the board is open afterwards.</summary>
    public bool ToggleShowContent()
    {
        m_content.SetActive(!m_content.IsActiveSelf);
        // The numbers are fetched on opening, after the switch, and not on closing.
        if (m_content.IsActiveSelf)
            Refresh();
        return m_content.IsActiveSelf;
    }

    public void OnMassBurnButtonPressed() =>
        Service.Get<UIPanelService>().GetPopup<PNL_YesNoPopup>(General_UIPanelIds.YesNo).Show(
            LocIDs.Armory_CardCrafting_MassBurn, LocIDs.Armory_CardCrafting_MassBurnConfirmation, () =>
            {
                // The lists are read when the player confirms, not when the button is pressed, so
                // a Refresh while the popup is open changes what is burned. Listeners receive the
                // lists themselves, not copies.
                MassBurnAction?.Invoke(m_currentCardIDs, m_currentCardDeltasPerID);
                EventManager.Fire(this, new Au_ForgeMassBurn());
            }).Forget();

    public void OnMassBurnInfoButtonPressed()
    {
        m_massBurnInfo.SetActive(!m_massBurnInfo.IsActiveSelf);
        infoButton.IsSelected = m_massBurnInfo.IsActiveSelf;
    }

    void AddWidgets()
    {
        var board = Object.AddWoodBoard(Palette.Lacquer, hasRivets: true);
        board.Area.Fill();
        m_content = board.Object;
        const float columnWidth = 172;
        // None serves as the count, so the real rarities must be numbered from 0 without gaps and
        // None must come right after them.
        const int rarityCount = (int)CardRarityEnum.None;
        var nextLeft = 42f;
        // The lambda moves nextLeft on as it runs, and the collection expression runs it at once,
        // in order. Columns start at 42, 214, 386 and so on, with gaps of 8 between them. The code
        // below relies on the final value, so it has to stay after this statement.
        m_panelElements = [.. Enumerable.Range(0, rarityCount).Select(rarity =>
        {
            var panelElement = Armory_CardCraftingPanelElement.AddTo(m_content, (CardRarityEnum)rarity);
            panelElement.Area.Place(anchor: new(0, 0.5f), position: new(nextLeft, 0), size: new(164, 150));
            nextLeft += columnWidth;
            return panelElement;
        })];
        var massBurnButton = m_content.AddCustomButton(Tone.Plum, OnMassBurnButtonPressed,
            out var buttonContent, cornerRadius: 34, depth: 15);
        // Both anchors lie at half height, so the negative margins make the button 136 high. It
        // takes the width that the columns leave.
        massBurnButton.Area.SetAnchorsAndMargins(new(0, 0.5f), new(1, 0.5f), left: nextLeft + 2,
            bottom: -68, right: 38, top: -68);
        m_massBurnButton = massBurnButton.Object;
        buttonContent.AddIcon("fire").Area.Place(anchor: new(0, 0.5f), position: new(10, 0), size: new(78, 78));
        buttonContent.AddLabel(LocIDs.Armory_CardCrafting_MassBurn, TextStyle.Button with { Size = 40 })
            .Area.SetAnchorsAndMargins(new(0, 0.46f), Vector2.One, left: 86, bottom: -4, right: 20, top: 4);
        buttonContent.AddEssenceIcon()
            .Area.Place(anchor: new(0.5f, 0), position: new(-22, 14), size: new(38, 38), pivot: new(0.5f, 0));
        m_massBurnValueText =
            buttonContent.AddText("", TextStyle.Button with
            {
                Size = 42,
                Color = Color.Parse("#C8FFF0"),
            }, TextAlignment.Left);
        m_massBurnValueText.Area.SetAnchorsAndMargins(new(0.5f, 0), new(1, 0.5f), left: 8,
            bottom: 4, right: 4, top: -4);

        var hintLabel = m_content.AddLabel(LocIDs.Armory_CardCrafting_NoExtras, TextStyle.Caption);
        hintLabel.Area.SetAnchorsAndMargins(new(0, 0.5f), new(1, 0.5f), left: nextLeft + 12,
            bottom: -68, right: 50, top: -68);
        nothingToBurnHint = hintLabel.Object;

        infoButton = m_content.AddIconButton("info", Tone.Blue, OnMassBurnInfoButtonPressed);
        // The button is a toggle, so a double click that counted twice would open the paper and
        // close it again.
        infoButton.DoubleClickCountsOnce = true;
        infoButton.Area.Place(anchor: Vector2.One, position: new(-8, 4), size: new(60, 68), pivot: new(0.5f));
        infoButton.Object.GetInChildren<Image>(includeInactive: true)!.Area.Fill(12, 12, 12, 12);
        var infoPaper = m_content.AddPaper();
        // The paper's lower left corner is pinned 44 to the right of and 60 above the board's
        // upper right corner, so it lies outside the board.
        infoPaper.Area.Place(anchor: Vector2.One, position: new(44, 60), size: new(300, 180), pivot: Vector2.Zero);
        infoPaper.Object.LocalAngles = new(0, 0, -3);
        infoPaper.Object.AddLabel(LocIDs.Armory_CardCrafting_BurnInfo, TextStyle.Body with { Size = 33 })
            .Area.Fill(left: 20, bottom: 10, right: 20, top: 10);
        m_massBurnInfo = infoPaper.Object;
        // Set only here and by the info button, so a paper left open is still open when the board
        // is reopened.
        m_massBurnInfo.SetActive(false);
        m_content.SetActive(false);
    }
}
