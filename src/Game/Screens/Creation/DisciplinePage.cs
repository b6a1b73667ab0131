/*
 * Builds the page of one discipline: a frame with its name, subheading and description, and its
 * master looking out from behind the top. The frame's title is found by the id, but the other two
 * texts by the card set's name, so that name is part of their text keys.
 */
using Korvu.Game.Creatures.Portraits;
using Korvu.Records.Content;

namespace Korvu.Game.Screens.Creation;

static class DisciplinePage
{
    public static RectTransform AddMasterAndDescription(this SceneObject parent, int disciplineId)
    {
        // The id must belong to a known card set, as the name is read without a check.
        var disciplineName = CardService.instance.GetCardSet(disciplineId)!.name;
        var page = parent.AddArea(disciplineName);
        var master = GameTables.Shipped.Masters.allLocalMasterData.Find(row => row.discipline == disciplineId);
        // A discipline without a master in the table gets a page with the frame alone.
        if (master is not null)
        {
            var masterPicture = page.Object.AddKorvu(
                new Korvu_LocalData(new KorvuAIData(master, CardService.instance.m_cardSets)),
                Pose.Cheering, rimWidth: 8);
            // The bottom of the picture lies 70 below the top of the page. The frame is added
            // later and so covers that part.
            masterPicture.Area.Place(new(0.5f, 1), new(0, -70), new(380, 358), new(0.5f, 0));
        }
        var frame = page.Object.AddFrame(new LocID($"CardSetNameID_{disciplineId}"), out _,
            Color.Parse(GameTables.Shipped.CardSetLooks[disciplineId].FrameColor));
        frame.Area.Fill();
        frame.Object.AddLabel(new LocID($"DisciplineSelect_{disciplineName}SubHeading"),
            TextStyle.PaperTitle with { Size = 38, Color = Color.Parse("#94344A") })
            .Area.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: 44, bottom: -176, right: 44, top: 78);
        frame.Object.AddLabel(new LocID($"DisciplineSelect_{disciplineName}Description"), TextStyle.Body)
            .Area.Fill(left: 50, bottom: 40, right: 50, top: 180);
        return page;
    }
}
