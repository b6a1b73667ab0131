/*
 * Builds and fills a wooden board with an emblem and up to three lines of text, mirrored for the
 * player on the right. AddTo creates the parts once and remembers where the name belongs. Show can
 * then be called repeatedly, since it sets the visibility, position and artwork anew each time.
 */
using Korvu.Engine.Text;
using Korvu.Records.Content;

namespace Korvu.Game.Screens.Battle.PreBattle;

/// <summary>Shows the names of a player and the player's Korvu before a match.</summary>
sealed class VersusNameBoard : Component
{
    UILocLabelTextMesh playerName = null!, korvuText = null!, motto = null!;
    ArtworkImage board = null!, emblem = null!;
    /// <summary>
    /// The name's place when all three lines are shown. Show starts from it instead of the current
    /// position, so that repeated calls do not move the name further and further.
    /// </summary>
    Vector2 namePosition;

    /// <param name="discipline">0 if the discipline is unknown.</param>
    public void Show(string name, string? korvuName, int discipline)
    {
        playerName.SetTextDirectly(name);
        // The lookup comes first so that look is assigned in any case, as it is read again further
        // down.
        var hasDiscipline = GameTables.Shipped.CardSetLooks.TryGetValue(discipline, out var look) && discipline > 0;
        korvuText.Object.SetActive(hasDiscipline);
        motto.Object.SetActive(hasDiscipline);
        // Without the two lines below it, the name moves down by 44, nearer to the middle of the
        // board.
        playerName.Area.AnchoredPosition = hasDiscipline ? namePosition : namePosition - new Vector2(0, 44);
        if (!hasDiscipline)
        {
            (board.Artwork, emblem.Artwork) =
                (new WoodBoard(Palette.Plum) { CornerRadius = 30 }, new Medal("paw-print", Palette.Plum));
            return;
        }
        // Passed as a function, so the label evaluates the text itself. A missing Korvu name
        // leaves just the name of the discipline.
        korvuText.SetTextDirectly(() => string.IsNullOrEmpty(korvuName) ? GetDisciplineName()
            : $"{korvuName}, {GetDisciplineName()}");
        // Each discipline with a look needs a card set of the same id as well, because the key of
        // the motto is made from its name.
        var cardSet = GameTables.Shipped.CardSets.allCardSets.Find(set => set.currentId == discipline)!;
        motto.Set(new LocID($"DisciplineSelect_{cardSet.name}SubHeading"));
        board.Artwork = new WoodBoard(Color.Lerp(Color.Parse(look!.FrameColor), Palette.Wine, 0.35f))
        {
            CornerRadius = 30,
        };
        emblem.Artwork = new Medal(look.Icon, Color.Parse(look.FrameColor));

        string GetDisciplineName() => KorvuStringGenerator.GetCardSetName(discipline);
    }

    public static VersusNameBoard AddTo(SceneObject root, bool isLeft)
    {
        var board = root.AddPainting(new WoodBoard(Palette.Plum) { CornerRadius = 30 }, "Name");
        board.Area.Place(new(isLeft ? 0 : 1, 0), new(isLeft ? 36 : -36, -20), new(770, 246));
        var (boardObject, alignment, outerAnchorX) =
            (board.Object, isLeft ? TextAlignment.Left : TextAlignment.Right, isLeft ? 0 : 1);
        return boardObject.Add<VersusNameBoard>(nameBoard =>
        {
            nameBoard.board = board;
            nameBoard.emblem = boardObject.AddPainting(new Medal("paw-print", Palette.Plum), "Emblem");
            nameBoard.emblem.Area.Place(new(outerAnchorX, 1), new(isLeft ? 76 : -76, -96), new(172), new(0.5f));
            nameBoard.playerName =
                PlaceLine(boardObject.AddText("", TextStyle.LargeTitle with { Size = 84 }, alignment),
                    height: 100, top: 14);
            // Can only be read once PlaceLine has positioned the name.
            nameBoard.namePosition = nameBoard.playerName.Area.AnchoredPosition;
            nameBoard.korvuText =
                PlaceLine(boardObject.AddText("",
                    TextStyle.Title with { Size = 42, Color = Color.Parse("#FFE6A0") }, alignment),
                    height: 56, top: 110);
            nameBoard.motto =
                PlaceLine(boardObject.AddLabel(0, TextStyle.Caption with { Size = 32 }, alignment),
                    height: 44, top: 166);
        });

        UILocLabelTextMesh PlaceLine(UILocLabelTextMesh line, float height, float top)
        {
            line.Area.SetAnchorsAndMargins(new(0, 1), Vector2.One,
                left: isLeft ? 182 : 30, bottom: -top - height, right: isLeft ? 30 : 182, top);
            line.TextMesh.WordWrap = false;
            return line;
        }
    }
}
