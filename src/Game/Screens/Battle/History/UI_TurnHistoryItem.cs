using Korvu.Engine.Text;
using Korvu.Game.Creatures.Portraits;
using Korvu.Game.Screens.Decks;
using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Game.Screens.Battle.History;

/// <summary>
/// A line of the history: first the card or hero that acts, then an arrow, then its targets. Each is followed by its
/// changes.
/// </summary>
sealed class UI_TurnHistoryItem : Component
{
    public const float Height = DeckBuilding_CardBanner.Height;

    /// <summary>The largest number of portraits in one line.</summary>
    public const int Faces = 6;

    const float Indent = 62, TargetIndent = 106, Result = 96, CrowdPitch = Height + 10;

    readonly HistoryPortrait[] portraits = new HistoryPortrait[Faces];
    UI_TurnHistoryManager list = null!;
    UILocLabelTextMesh turnText = null!, ribbonText = null!, result = null!;
    Image actionType = null!;
    SceneObject fallen = null!;
    readonly Image[] signs = new Image[2];
    Painting ribbon = null!;
    RectTransform part = null!;
    DeckBuilding_CardBanner card = null!;
    CreaturePicture hero = null!;
    Button button = null!;
    UI_TurnHistoryManager.Line? line;

    public void Refresh(UI_TurnHistoryManager.Line shown)
    {
        line = shown;
        var (heading, deed, who, many) = shown;
        turnText.Object.SetActive(heading is not null);
        part.Object.SetActive(heading is null && many is null);
        for (var i = 0; i < Faces; i++)
        {
            portraits[i].Object.SetActive(i < many?.Length);
            if (i < many?.Length)
                portraits[i].Show(many[i]);
        }
        var sign = deed?.Icon ?? shown.Sign;
        actionType.Object.SetActive(heading is null && sign.Length > 0);
        if (heading is not null)
        {
            turnText.Set(heading);
            return;
        }
        var indent = deed is null ? TargetIndent : Indent;
        part.Fill(indent, 0, 4);
        if (sign.Length > 0)
            (actionType.Sprite, actionType.Color) =
                (WidgetSprites.Icon(sign), deed?.Color
                    ?? (sign == HistoryEntry.NewcomerIcon ? Tone.Green.Dark : Color.Ink));
        actionType.Area.At(new(0, 0.5f), new(indent - 36, 0), new(deed is null ? 32 : 48), new(0.5f));
        // The picture of the arrow points down.
        actionType.Object.LocalAngles = new(0, 0, sign == HistoryEntry.TargetIcon ? 90 : 0);
        if (many is null)
            ShowPart(deed?.Power, who);
    }

    void ShowPart(RuntimePower? power, Participant? who)
    {
        var (told, isCard) = (who?.Told ?? default, who is { IsHero: false });
        button.Interactable = isCard || power is not null;
        card.Object.SetActive(isCard);
        ribbon.Object.SetActive(!isCard);
        hero.Object.SetActive(!isCard && power is null);
        fallen.SetActive(told.cardChange == CardChange.Removed);
        told.Write(result);
        List<Sprite> gains = [.. told.Unit is { } measure ? told.Signs.Prepend(measure) : told.Signs];
        signs.Show(gains);
        Arrange(isCrowded: told.Text.Length > 0 && gains.Count > (told is { attack: not 0, life: not 0 } ? 0 : 1));
        if (isCard)
            card.Refresh(CardService.instance.GetShownCard(who!.Card), 1, 1);
        else if (power is not null)
            ShowRibbon(Palette.Wine, () => KorvuStringGenerator.GetPowerName(power.korvuPowerID, power));
        else if (who is not null)
        {
            ShowRibbon(who.Dye, () => PlayerNames.Short(who.Name));
            if (who.Look is { } look)
                hero.Show(look, Pose.Face);
        }
    }

    /// <summary>
    /// Side by side, there is room for one number and one sign. If there are more signs, they stand above the number.
    /// </summary>
    void Arrange(bool isCrowded)
    {
        result.Area.Between(new(1, 0), Vector2.One, -Result + 2, isCrowded ? -6 : 0, isCrowded ? 0 : -20,
            isCrowded ? Height / 2 - 10 : 0);
        for (var i = 0; i < signs.Length; i++)
            signs[i].Area.At(new(1, 0.5f), isCrowded ? new(-Result + 20 + i * 34, Height / 4 + 3)
                : new(-20 - i * 40, 0), new(isCrowded ? 32 : 42), new(0.5f));
    }

    internal static UI_TurnHistoryItem AddTo(SceneObject cell, UI_TurnHistoryManager list) =>
        cell.Add<UI_TurnHistoryItem>(item =>
        {
            item.list = list;
            item.turnText = cell.AddLabel(LocIDs.Battle_YourTurn, TextStyle.Heading with { Size = 36 });
            // The heading stands below its turn. The line keeps the heading of the previous turn.
            var line = item.turnText.Object.AddImage(Sprite.White, "End of Turn");
            (line.Color, line.RaycastTarget) = (Color.Parse("#B89A78"), false);
            line.Area.At(new(0.5f, 0), new(0, -1), new(500, 5), new(0.5f));
            item.actionType = cell.AddIcon("card-play");
            item.part = cell.AddArea("Part");
            item.card = DeckBuilding_CardBanner.AddTo(item.part.Object, isInDeck: false);
            RectTransform.Of(item.card.Object).Fill(0, 0, Result);
            item.ribbon = item.part.Object.AddPainting(new ClothStrip(Palette.Wine), "Ribbon");
            item.ribbon.Area.Fill(0, 2, Result + 4, 2);
            item.ribbonText = item.ribbon.Object.AddText("", TextStyle.Caption with { Size = 30 }, TextAlignment.Left);
            item.ribbonText.Area.Fill(36, 0, 90);
            item.hero = item.ribbon.Object.AddCreature();
            item.hero.Area.At(new(1, 0), new(-58, 0), new(58), new(0.5f, 0));
            item.result = item.part.Object.AddText("", TextStyle.Number with { Size = 38 }, TextAlignment.Left);
            item.result.TextMesh.SmallestSize = 28;
            var fallen = item.part.Object.AddIcon("cancel");
            fallen.Color = Tone.Red.Middle;
            fallen.Area.At(new(1, 0.5f), new(-20, 0), new(38), new(0.5f));
            item.fallen = fallen.Object;
            for (var i = 0; i < item.signs.Length; i++)
            {
                item.signs[i] = item.part.Object.AddIcon("card-draw");
                item.signs[i].Color = Color.White;
            }
            item.button = item.part.Object.Add<Button>();
            item.button.OnClick += () =>
            {
                if (item.line?.Deed?.Power is { } power)
                    list.PowerPressed(power);
                else if (item.line?.Who is { } who)
                    list.CardPressed(who.Card);
            };
            item.part.Object.Add<HoverAnimation>();
            for (var i = 0; i < Faces; i++)
            {
                item.portraits[i] =
                    HistoryPortrait.AddTo(cell, Height + 4, card => list.CardPressed(card), numberDrop: 0.16f,
                        numberOverhang: 4, measureSize: 0.58f);
                item.portraits[i].Area.At(new(0, 0.5f), new(TargetIndent + 4 + i * CrowdPitch, 0), new(Height + 4));
            }
        });

    void ShowRibbon(Color dye, Func<string> name)
    {
        ribbon.Artwork = new ClothStrip(dye);
        ribbonText.SetTextDirectly(name);
    }
}
