/*
 * Builds a card that switches between selected and not selected, and marks the selection with a
 * glow and a tick. A click on the button made in AddTo runs OnTap, which flips the state and then
 * tells the listeners. Inside the class the state changes only in SetSelected, which keeps the
 * flag and both marks in step.
 */
using Korvu.Audio;
using Quorvell.Events;
using SkiaSharp;

namespace Korvu.Game.Screens.Decks;

/// <summary>A card that the player can select for the starting hand.</summary>
public sealed class DeckBuilding_Card_Selectable : Component
{
    static readonly Vector2 Size = new(344, 482);

    /// <summary>The tick on a selected card.</summary>
    public SceneObject m_highlight = null!;

    public bool m_currentlySelected;

    CardRenderUI card = null!;
    ArtworkImage glow = null!;

    public event Action<DeckBuilding_Card_Selectable>? OnTapAction;

    public bool IsSelected => m_currentlySelected;

    public UI_CardData? Data { get; private set; }

    /// <summary>
    /// The picture is drawn from id, while data is only stored for readers of Data. A tile that is
    /// reused for another card starts unselected, and listeners are not told.
    /// </summary>
    public void Refresh(UI_CardData data, CardID id)
    {
        Data = data;
        SetSelected(false);
        card.RenderCard(id).Forget();
    }

    public void OnTap()
    {
        SetSelected(!m_currentlySelected);
        // Listeners run after the change, so IsSelected already has its new value and a listener
        // may call Deselect from here.
        OnTapAction?.Invoke(this);
        EventManager.Fire(this, new Au_In());
    }

    /// <summary>
    /// Does not raise OnTapAction, so a listener of that event can call it without being called
    /// again.
    /// </summary>
    public void Deselect()
    {
        SetSelected(false);
        EventManager.Fire(this, new Au_Out());
    }

    internal static DeckBuilding_Card_Selectable AddTo(SceneObject parent)
    {
        var cardArea = parent.AddArea("Card");
        cardArea.SizeDelta = Size;
        return cardArea.Object.Add<DeckBuilding_Card_Selectable>(selectable =>
        {
            selectable.glow = cardArea.Object.AddCustomPainting(static (canvas, area) =>
            {
                using var outline = Skia.RoundRect(area, 26);
                canvas.StrokeBlurred(outline, Skia.Hex("#FFE45A"), 44, 20);
                canvas.Stroke(outline, Skia.Hex("#FFF6B0"), 14);
            }, overhang: 70, "Glow");
            selectable.glow.Area.Fill(left: 8, bottom: 6, right: 8, top: 6);
            selectable.card = CardTemplates.MenuCard(CardQuality.High).Instantiate<CardRenderUI>(cardArea.Object);
            selectable.card.Area.Fill();
            var tick = cardArea.Object.AddCustomPainting(Skia.DrawTick, overhang: 20, "Tick");
            tick.Area.Place(Vector2.One, new(-26, -30), new(72), pivot: new(0.5f));
            selectable.m_highlight = tick.Object;
            // The invisible image gives the button a surface over the whole card on which it can
            // be tapped.
            cardArea.Object.Add<Image>(image => image.Color = Color.Clear);
            cardArea.Object.Add<Button>(static button => button.DoubleClickCountsOnce =
                true).OnClick += selectable.OnTap;
            // This must come last, because SetSelected needs both the glow and the tick.
            selectable.SetSelected(false);
        });
    }

    void SetSelected(bool isSelected)
    {
        m_currentlySelected = isSelected;
        m_highlight.SetActive(isSelected);
        glow.Object.SetActive(isSelected);
    }
}
