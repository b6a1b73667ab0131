using Korvu.Audio;
using Korvu.Engine.Text;
using Korvu.Game.Screens.Popups;
using Quorvell.Events;

namespace Korvu.Game.Screens.Armoury;

/// <summary>
/// A board that scraps all superfluous copies of cards at once. A copy is superfluous if no deck can use it.
/// </summary>
public sealed class Armory_CardCraftingManager : Component
{
    SceneObject m_content = null!, nothingToBurn = null!, m_massBurnInfo = null!, m_massBurnButton = null!;
    UILocLabelTextMesh m_essenceBalanceText = null!, m_massBurnValueText = null!;
    Armory_CardCraftingPanelElement[] m_panelElements = [];
    Button infoButton = null!;
    int m_essence, m_massBurnValueTotal;
    List<CardIDData> m_currentCardIDs = [];
    List<int> m_currentCardDeltasPerID = [];

    /// <summary>Raised with the cards to scrap, and the number of copies of each as a negative number.</summary>
    public event Action<List<CardIDData>, List<int>>? MassBurnAction;

    internal static Armory_CardCraftingManager AddTo(SceneObject parent, UILocLabelTextMesh balance) =>
        parent.Add<Armory_CardCraftingManager>(manager =>
        {
            manager.m_essenceBalanceText = balance;
            manager.AddParts();
        });

    public void Refresh()
    {
        m_essence = ServerService.User.Currency.Essence;
        m_essenceBalanceText.SetTextDirectly(LocManager.FormatNumber(m_essence));
        m_massBurnValueTotal = CardService.instance.GetMassBurnValues(out var counts, out var values,
            out m_currentCardIDs, out m_currentCardDeltasPerID);
        m_massBurnValueText.SetTextDirectly($"+{LocManager.FormatNumber(m_massBurnValueTotal)}");
        foreach (var element in m_panelElements)
            element.Refresh(counts[(int)element.Rarity], values[(int)element.Rarity]);
        m_massBurnButton.SetActive(m_massBurnValueTotal > 0);
        nothingToBurn.SetActive(m_massBurnValueTotal <= 0);
    }

    /// <summary>Opens or closes the board. Returns whether it is open now.</summary>
    public bool ToggleShowContent()
    {
        m_content.SetActive(!m_content.IsActiveSelf);
        if (m_content.IsActiveSelf)
            Refresh();
        return m_content.IsActiveSelf;
    }

    public void OnMassBurnButtonPressed() =>
        Service.Get<UIPanelService>().GetPopup<PNL_YesNoPopup>(General_UIPanelIds.YesNo).Show(
            LocIDs.Armory_CardCrafting_MassBurn, LocIDs.Armory_CardCrafting_MassBurnConfirmation, () =>
            {
                MassBurnAction?.Invoke(m_currentCardIDs, m_currentCardDeltasPerID);
                EventManager.Fire(this, new Au_ForgeMassBurn());
            }).Forget();

    public void OnMassBurnInfoButtonPressed()
    {
        m_massBurnInfo.SetActive(!m_massBurnInfo.IsActiveSelf);
        infoButton.IsSelected = m_massBurnInfo.IsActiveSelf;
    }

    void AddParts()
    {
        var board = Object.AddBoard(Palette.Lacquer, hasRivets: true);
        board.Area.Fill();
        m_content = board.Object;
        const float step = 172;
        var x = 42f;
        m_panelElements = [.. Enumerable.Range(0, (int)CardRarityEnum.None).Select(rarity =>
        {
            var panelElement = Armory_CardCraftingPanelElement.AddTo(m_content, (CardRarityEnum)rarity);
            panelElement.Area.Place(new(0, 0.5f), new(x, 0), new(164, 150));
            x += step;
            return panelElement;
        })];
        var button = m_content.AddCustomButton(Tone.Plum, OnMassBurnButtonPressed,
            out var buttonContent, radius: 34, depth: 15);
        button.Area.FillPart(new(0, 0.5f), new(1, 0.5f), x + 2, -68, 38, -68);
        m_massBurnButton = button.Object;
        buttonContent.AddIcon("fire").Area.Place(new(0, 0.5f), new(10, 0), new(78, 78));
        buttonContent.AddLabel(LocIDs.Armory_CardCrafting_MassBurn, TextStyle.Button with { Size = 40 })
            .Area.FillPart(new(0, 0.46f), Vector2.One, 86, -4, 20, 4);
        buttonContent.AddEssence().Area.Place(new(0.5f, 0), new(-22, 14), new(38, 38), new(0.5f, 0));
        m_massBurnValueText =
            buttonContent.AddText("", TextStyle.Button with
            {
                Size = 42,
                Color = Color.Parse("#C8FFF0"),
            }, TextAlignment.Left);
        m_massBurnValueText.Area.FillPart(new(0.5f, 0), new(1, 0.5f), 8, 4, 4, -4);

        var hint = m_content.AddLabel(LocIDs.Armory_CardCrafting_NoExtras, TextStyle.Caption);
        hint.Area.FillPart(new(0, 0.5f), new(1, 0.5f), x + 12, -68, 50, -68);
        nothingToBurn = hint.Object;

        infoButton = m_content.AddIconButton("info", Tone.Blue, OnMassBurnInfoButtonPressed);
        infoButton.IsToggle = true;
        infoButton.Area.Place(Vector2.One, new(-8, 4), new(60, 68), new(0.5f));
        infoButton.Object.GetInChildren<Image>(true)!.Area.Fill(12, 12, 12, 12);
        var info = m_content.AddPaper();
        info.Area.Place(Vector2.One, new(44, 60), new(300, 180), Vector2.Zero);
        info.Object.LocalAngles = new(0, 0, -3);
        info.Object.AddLabel(LocIDs.Armory_CardCrafting_BurnInfo, TextStyle.Body with { Size = 33 })
            .Area.Fill(20, 10, 20, 10);
        m_massBurnInfo = info.Object;
        m_massBurnInfo.SetActive(false);
        m_content.SetActive(false);
    }
}
