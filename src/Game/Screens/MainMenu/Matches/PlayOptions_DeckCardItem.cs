namespace Korvu.Game.Screens.MainMenu;

/// <summary>A deck that can be selected.</summary>
public sealed class PlayOptions_DeckCardItem : Component
{
    PNL_PlayOptions? pnl_Manager;
    Button highlightItem = null!;
    UILocLabelTextMesh nameText = null!;
    Deck? deck;

    internal static PlayOptions_DeckCardItem AddTo(SceneObject cell)
    {
        var key = cell.AddCustomButton(Tone.Blue, null, out var face);
        key.Area.Fill();
        return key.Object.Add<PlayOptions_DeckCardItem>(item =>
        {
            (item.highlightItem, item.nameText) = (key, face.AddText("", TextStyle.Button));
            key.OnClick += () => item.pnl_Manager!.SelectDeck(item.deck!);
        });
    }

    internal void Show(PNL_PlayOptions manager, Deck shown)
    {
        (pnl_Manager, deck) = (manager, shown);
        nameText.SetTextDirectly(shown.name);
        UpdateItemState(shown.id == CardService.instance.currentUserDeckID);
    }

    public void UpdateItemState(bool selected) => highlightItem.IsSelected = selected;
}
