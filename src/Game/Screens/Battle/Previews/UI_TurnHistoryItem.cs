/*
 * Draws one line of the turn history in one of three forms: a heading, a single participant or a
 * crowd of cards. Refresh gets the line, switches the parts on or off to suit and keeps it in a
 * field, from which the buttons read when they are pressed. AddTo builds the parts for all forms
 * once, so a cell can change from one form to another. Presses go to the list, which is told the
 * card or the power.
 */
using Korvu.Engine.Canvases;
using Korvu.Engine.Text;
using Korvu.Game.Creatures.Portraits;
using Korvu.Game.PlayerData;
using Korvu.Game.Screens.Decks;
using Korvu.Game.UI.Labels;
using Korvu.Game.UI.Materials;
using Korvu.Game.UI.Widgets;

namespace Korvu.Game.Screens.Battle.Previews;

/// <summary>A line of what has happened. Whoever acts stands in front; an arrow leads to those whom it reaches.</summary>
sealed class UI_TurnHistoryItem : Component
{
    public const float Height = DeckBuilding_CardBanner.Height;

    /// <summary>How many of a crowd find room.</summary>
    public const int Faces = 5;

    const float Indent = 62, TargetIndent = 106;

    readonly Painting[] crowd = new Painting[Faces];
    UILocLabelTextMesh turnText = null!, ribbonText = null!;
    Image actionType = null!;
    Painting ribbon = null!;
    RectTransform part = null!;
    DeckBuilding_CardBanner card = null!;
    Puppet hero = null!;
    Button button = null!;
    /// <summary>
    /// Null until the first Refresh. The press handlers read it, so it has to be the line on
    /// display.
    /// </summary>
    UI_TurnHistoryManager.Line? line;

    public void Refresh(UI_TurnHistoryManager.Line shown)
    {
        line = shown;
        var (heading, deed, id, player, power, many) = shown;
        turnText.Object.SetActive(heading is not null);
        // The single participant is shown only when the line is neither a heading nor a crowd.
        part.Object.SetActive(heading is null && many is null);
        for (var i = 0; i < Faces; i++)
        {
            // Without a crowd the comparison with null is false, and all places are hidden. Cards
            // beyond the fifth are not drawn.
            crowd[i].Object.SetActive(i < many?.Length);
            if (i < many?.Length)
                crowd[i].Artwork = BannerStrip.Of(CardService.instance.GetShownCard(many[i])) with { HeroInset = Height / 2, HasCost = false };
        }
        actionType.Object.SetActive(heading is null);
        // A heading needs nothing more: the part, the icon and the crowd are already hidden by
        // now.
        if (heading is not null)
        {
            turnText.Set(heading);
            return;
        }
        // A line without a deed names somebody who was reached. It stands further in, 106 instead
        // of 62, and has an arrow instead of the deed's icon.
        var indent = deed is null ? TargetIndent : Indent;
        part.Fill(indent, 0, 4);
        (actionType.Sprite, actionType.Color) = (Painted.Icon(deed?.Icon ?? "plain-arrow"), deed?.Color ?? Color.Ink);
        actionType.Area.At(new(0, 0.5f), new(indent - 36, 0), new(deed is null ? 32 : 48), new(0.5f));
        // The arrow is drawn pointing down.
        actionType.Object.LocalAngles = new(0, 0, deed is null ? 90 : 0);
        // A player has neither card nor power to open, so his line cannot be pressed.
        button.Interactable = player is null;

        card.Object.SetActive(id is not null);
        // Powers and players share the ribbon. The creature is its child, and is seen for players
        // only.
        ribbon.Object.SetActive(id is null);
        hero.Object.SetActive(player is not null);
        if (id is not null)
            card.Refresh(CardService.instance.GetShownCard(id.Value), 1, 1);
        else if (power is not null)
            ShowRibbon(Dyes.Wine, () => KorvuStringGenerator.GetPowerName(power.korvuPowerID, power));
        else if (player is not null)
        {
            ShowRibbon(player.IsOurs ? Dyes.Blue : Dyes.Red, () => PlayerNames.Short(player.playerName));
            if (player.korvuData is { } look)
                hero.Show(look, Pose.Face);
        }
    }

    internal static UI_TurnHistoryItem AddTo(SceneObject cell, UI_TurnHistoryManager list) => cell.Add<UI_TurnHistoryItem>(item =>
    {
        item.turnText = cell.AddLabel(LocIDs.Battle_YourTurn, TypeStyle.Heading with { Size = 36 });
        item.actionType = cell.AddIcon("card-play");
        item.part = cell.AddArea("Part");
        item.card = DeckBuilding_CardBanner.AddTo(item.part.Object, isCounted: false);
        RectTransform.Of(item.card.Object).Fill();
        item.ribbon = item.part.Object.AddPainting(new Strip(Dyes.Wine), "Ribbon");
        item.ribbon.Area.Fill(0, 2, 4, 2);
        item.ribbonText = item.ribbon.Object.AddText("", TypeStyle.Caption with { Size = 30 }, TextAlignment.Left);
        item.ribbonText.Area.Fill(47, 0, 90);
        item.hero = item.ribbon.Object.AddCreature();
        item.hero.Area.At(new(1, 0), new(-58, 0), new(58), new(0.5f, 0));
        // Looks at the line as it is when pressed and not when built; a card goes before a power.
        item.button = AddPress(item.part.Object, () =>
        {
            if (item.line is { Card: { } card })
                list.CardPressed(card);
            else if (item.line is { Power: { } power })
                list.PowerPressed(power);
        });
        for (var i = 0; i < Faces; i++)
        {
            // Each handler needs a number of its own. The loop variable is shared, and would be 5
            // for all of them by the time of a press.
            var index = i;
            var face = item.crowd[i] = cell.AddArea("Face").Object.Add<Painting>();
            face.Area.At(new(0, 0.5f), new(TargetIndent + 4 + i * (Height + 8), 0), new(Height));
            // Refresh shows this face only if the crowd has a card at its index, so a press finds
            // both the line and the entry.
            AddPress(face.Object, () => list.CardPressed(item.line!.Crowd![index]));
        }
    });

    static Button AddPress(SceneObject thing, Action onClick)
    {
        var button = thing.Add<Button>();
        button.OnClick += onClick;
        thing.Add<Lift>();
        return button;
    }

    /// <summary>
    /// The name is passed as a function, so the label asks for the text itself.
    /// </summary>
    void ShowRibbon(Color dye, Func<string> name)
    {
        ribbon.Artwork = new Strip(dye);
        ribbonText.SetTextDirectly(name);
    }
}
