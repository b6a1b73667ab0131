/*
 * A deck button that list cells can reuse. AddTo builds it without a deck, Show binds it to a deck
 * and the panel, and a click hands that deck to the panel's SelectDeck.
 */
namespace Korvu.Game.Screens.MainMenu;

/// <summary>A button that selects a deck for the next match.</summary>
public sealed class PlayOptions_DeckCardItem : Component
{
    PNL_PlayOptions? pnl_Manager;
    Button highlightItem = null!;
    UILocLabelTextMesh nameText = null!;
    Deck? deck;

    internal static PlayOptions_DeckCardItem AddTo(SceneObject cell)
    {
        var button = cell.AddCustomButton(Tone.Blue, onClick: null, out var face);
        button.Area.Fill();
        return button.Object.Add<PlayOptions_DeckCardItem>(item =>
        {
            (item.highlightItem, item.nameText) = (button, face.AddText("", TextStyle.Button));
            // Reads the fields at the click, so the deck shown last is selected. Show must have
            // run before, as both fields are null until then.
            button.OnClick += () => item.pnl_Manager!.SelectDeck(item.deck!);
        });
    }

    internal void Show(PNL_PlayOptions manager, Deck newDeck)
    {
        (pnl_Manager, deck) = (manager, newDeck);
        nameText.SetTextDirectly(newDeck.name);
        UpdateItemState(selected: newDeck.id == CardService.instance.currentUserDeckID);
    }

    public void UpdateItemState(bool selected) => highlightItem.IsSelected = selected;
}
