/*
 * Draws one cell of the match history list. AddTo builds the parts for every kind of line once,
 * and Refresh then shows those that the given line needs: a heading, a single participant or power
 * with its outcome, or a group of small portraits. ShowParticipant handles the single kind and
 * calls ArrangeChangeIcons and ShowRibbon. The current line is kept in a field, from which the
 * button finds out what was pressed, and presses go to the UI_TurnHistoryManager that owns the
 * list.
 */
using Korvu.Engine.Text;
using Korvu.Game.Creatures.Portraits;
using Korvu.Game.Screens.Decks;
using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Game.Screens.Battle.History;

/// <summary>
/// A line in the history of a match: participants of an action, or the heading of a turn. The latest action comes
/// first, so a heading is below the actions of its turn.
/// </summary>
sealed class UI_TurnHistoryItem : Component
{
    public const float Height = DeckBuilding_CardBanner.Height;

    /// <summary>
    /// Both the number of portraits built per cell and the chunk size with which
    /// UI_TurnHistoryManager splits groups. Refresh shows no participant beyond this number.
    /// </summary>
    public const int MaxPortraits = 6;

    /// <summary>
    /// Portraits are Height + 4 wide and Height + 10 apart, which leaves a gap of 6. The first line
    /// of an action is indented less than the lines that follow it.
    /// </summary>
    const float FirstLineIndent = 62, NextLineIndent = 106, OutcomeWidth = 96, PortraitDistance = Height + 10;

    readonly HistoryPortrait[] portraits = new HistoryPortrait[MaxPortraits];
    UILocLabelTextMesh turnText = null!, ribbonText = null!, numberText = null!;
    Image actionType = null!;
    SceneObject cross = null!;
    readonly Image[] changeIcons = new Image[2];
    ArtworkImage ribbon = null!;
    RectTransform participantArea = null!;
    DeckBuilding_CardBanner card = null!;
    KorvuPicture hero = null!;
    Button button = null!;
    UI_TurnHistoryManager.Line? line;

    /// <summary>
    /// Sets the visibility of the parts anew each time, so an item can show a different kind of
    /// line than before. A heading returns early, which is enough because the participant area,
    /// portraits and icon are hidden by then.
    /// </summary>
    public void Refresh(UI_TurnHistoryManager.Line newLine)
    {
        line = newLine;
        var (heading, entry, participant, participantGroup) = newLine;
        turnText.Object.SetActive(heading is not null);
        participantArea.Object.SetActive(heading is null && participantGroup is null);
        for (var i = 0; i < MaxPortraits; i++)
        {
            // Without a group the comparison with null is false, so all portraits are hidden.
            portraits[i].Object.SetActive(i < participantGroup?.Length);
            if (i < participantGroup?.Length)
                portraits[i].Show(participantGroup[i]);
        }
        // The first line of an action takes the icon from its entry. Later lines have no entry and
        // use their own icon, which is empty for further actors.
        var icon = entry?.Icon ?? newLine.Icon;
        actionType.Object.SetActive(heading is null && icon.Length > 0);
        if (heading is not null)
        {
            turnText.Set(heading);
            return;
        }
        var indent = entry is null ? NextLineIndent : FirstLineIndent;
        participantArea.Fill(left: indent, right: 4);
        if (icon.Length > 0)
            (actionType.Sprite, actionType.Color) =
                (WidgetSprites.Icon(icon), entry?.Color
                    ?? (icon == HistoryEntry.NewCardIcon ? Tone.Green.Dark : Color.Ink));
        // The icon is centred 36 to the left of the content: at 26 with size 48 for a first line,
        // at 70 with size 32 for a later one.
        actionType.Area.Place(new(0, 0.5f), new(indent - 36, 0), new(entry is null ? 32 : 48), new(0.5f));
        // Set on each refresh, so that an icon does not stay turned after the item has shown a
        // target.
        actionType.Object.LocalAngles = new(0, 0, icon == HistoryEntry.TargetIcon ? 90 : 0);
        if (participantGroup is null)
            ShowParticipant(entry?.Power, participant);
    }

    /// <summary>
    /// A card gets its banner. A power or a hero gets the ribbon instead, and only the hero has a
    /// picture on it. For a power the participant is null, so the outcome is the default one.
    /// Heroes cannot be pressed, as there is no card to open.
    /// </summary>
    void ShowParticipant(RuntimePower? power, Participant? participant)
    {
        var (outcome, isCard) = (participant?.Outcome ?? default, participant is { IsHero: false });
        button.IsInteractable = isCard || power is not null;
        card.Object.SetActive(isCard);
        ribbon.Object.SetActive(!isCard);
        hero.Object.SetActive(!isCard && power is null);
        var isCardRemoved = outcome.addOrRemove == AddOrRemove.Removed;
        cross.SetActive(isCardRemoved);
        outcome.WriteTo(numberText);
        List<Sprite> changeSprites = [.. outcome.NumberIcon is { } numberIcon
            ? outcome.IconsOfOtherChanges.Prepend(numberIcon) : outcome.IconsOfOtherChanges];
        changeIcons.Show(changeSprites);
        // Icons move above the number when there is too little room beside it. Attack and life
        // together make a long text, so one icon is enough for that; with a single value it takes
        // two. Without a text the icons keep the full height.
        ArrangeChangeIcons(areAboveNumber: outcome.ShortText.Length > 0
            && changeSprites.Count > (outcome is { attack: not 0, life: not 0 } ? 0 : 1));
        if (isCard)
            card.Refresh(CardService.instance.GetRequiredUICardData(participant!.Card), amount: 1, numOwned: 1);
        else if (power is not null)
            ShowRibbon(Palette.Wine, () => KorvuStringGenerator.GetPowerName(power.korvuPowerID, power));
        else if (participant is not null)
        {
            ShowRibbon(participant.PlayerColor, () => PlayerNames.Shorten(participant.Name));
            if (participant.OwnerLook is { } look)
                hero.Show(look, Pose.CloseUp);
        }
    }

    /// <summary>
    /// Above the number, icons of size 32 run from left to right, at -76 and -42 from the right
    /// edge. Otherwise icons of size 42 run from right to left, at -20 and -60.
    /// </summary>
    void ArrangeChangeIcons(bool areAboveNumber)
    {
        numberText.Area.SetAnchorsAndMargins(new(1, 0), Vector2.One, left: -OutcomeWidth + 2,
            bottom: areAboveNumber ? -6 : 0,
            right: areAboveNumber ? 0 : -20, top: areAboveNumber ? Height / 2 - 10 : 0);
        for (var i = 0; i < changeIcons.Length; i++)
            changeIcons[i].Area.Place(new(1, 0.5f), areAboveNumber ? new(-OutcomeWidth + 20 + i * 34, Height / 4 + 3)
                : new(-20 - i * 40, 0), new(areAboveNumber ? 32 : 42), new(0.5f));
    }

    internal static UI_TurnHistoryItem AddTo(SceneObject cell, UI_TurnHistoryManager list) =>
        cell.Add<UI_TurnHistoryItem>(item =>
        {
            item.turnText = cell.AddLabel(LocIDs.Battle_YourTurn, TextStyle.PaperTitle with { Size = 36 });
            // A child of the heading text, so it is shown and hidden with it. It lies at the lower
            // edge of the cell, where the lines of this turn end.
            var separator = item.turnText.Object.AddImage(Sprite.White, "End of Turn");
            (separator.Color, separator.IsRaycastTarget) = (Color.Parse("#B89A78"), false);
            separator.Area.Place(new(0.5f, 0), new(0, -1), new(500, 5), new(0.5f));
            item.actionType = cell.AddIcon("card-play");
            item.participantArea = cell.AddArea("Part");
            item.card = DeckBuilding_CardBanner.AddTo(item.participantArea.Object, isInDeckList: false);
            RectTransform.Of(item.card.Object).Fill(right: OutcomeWidth);
            item.ribbon = item.participantArea.Object.AddPainting(new ClothStrip(Palette.Wine), "Ribbon");
            item.ribbon.Area.Fill(left: 0, bottom: 2, right: OutcomeWidth + 4, top: 2);
            item.ribbonText = item.ribbon.Object.AddText("", TextStyle.Caption with { Size = 30 }, TextAlignment.Left);
            item.ribbonText.Area.Fill(left: 36, right: 90);
            item.hero = item.ribbon.Object.AddKorvu();
            item.hero.Area.Place(new(1, 0), new(-58, 0), new(58), new(0.5f, 0));
            item.numberText =
                item.participantArea.Object.AddText("", TextStyle.Number with { Size = 38 }, TextAlignment.Left);
            item.numberText.TextMesh.SmallestFontSize = 28;
            var crossIcon = item.participantArea.Object.AddIcon("cancel");
            crossIcon.Color = Tone.Red.Middle;
            crossIcon.Area.Place(new(1, 0.5f), new(-20, 0), new(38), new(0.5f));
            item.cross = crossIcon.Object;
            for (var i = 0; i < item.changeIcons.Length; i++)
            {
                item.changeIcons[i] = item.participantArea.Object.AddIcon("card-draw");
                item.changeIcons[i].Color = Color.White;
            }
            item.button = item.participantArea.Object.Add<Button>();
            // Reads the line at the time of the press, so it fits whatever Refresh showed last.
            // The power is checked first, in the same order of precedence as a power line is
            // drawn.
            item.button.OnClick += () =>
            {
                if (item.line?.Entry?.Power is { } power)
                    list.PowerPressed(power);
                else if (item.line?.Participant is { } participant)
                    list.CardPressed(participant.Card);
            };
            item.participantArea.Object.Add<HoverAnimation>();
            for (var i = 0; i < MaxPortraits; i++)
            {
                // Portraits belong to the cell, not to the participant area, because that area is
                // hidden while a group is shown. The lambda looks up CardPressed at each press, so
                // a handler that is assigned after the cell was built still gets called.
                item.portraits[i] =
                    HistoryPortrait.AddTo(cell, Height + 4, card => list.CardPressed(card),
                        numberOverhangBelow: 0.16f, numberSideMargin: -4, numberIconSize: 0.58f);
                item.portraits[i].Area.Place(new(0, 0.5f),
                    new(NextLineIndent + 4 + i * PortraitDistance, 0), new(Height + 4));
            }
        });

    void ShowRibbon(Color color, Func<string> getName)
    {
        ribbon.Artwork = new ClothStrip(color);
        ribbonText.SetTextDirectly(getName);
    }
}
