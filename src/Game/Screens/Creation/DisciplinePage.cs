using Korvu.Game.Creatures.Portraits;
using Korvu.Records.Content;

namespace Korvu.Game.Screens.Creation;

static class DisciplinePage
{
    /// <summary>Adds a board that describes a discipline, with its master (a computer opponent) on top.</summary>
    public static RectTransform AddDisciplinePage(this SceneObject parent, int id)
    {
        var name = CardService.instance.GetCardSet(id)!.name;
        var page = parent.AddArea(name);
        var master = GameTables.Shipped.Masters.allLocalMasterData.Find(row => row.discipline == id);
        if (master is not null)
        {
            var masterCreature = page.Object.AddCreature(
                new Korvu_LocalData(new KorvuAIData(master, CardService.instance.m_cardSets)),
                Pose.Cheering, rimWidth: 8);
            masterCreature.Area.Place(new(0.5f, 1), new(0, -70), new(380, 358), new(0.5f, 0));
        }
        var board = page.Object.AddFrame(new LocID($"CardSetNameID_{id}"), out _,
            Color.Parse(GameTables.Shipped.CardSetLooks[id].FrameColor));
        board.Area.Fill();
        board.Object.AddLabel(new LocID($"DisciplineSelect_{name}SubHeading"),
            TextStyle.Heading with { Size = 38, Color = Color.Parse("#94344A") })
            .Area.FillPart(new(0, 1), Vector2.One, 44, -176, 44, 78);
        board.Object.AddLabel(new LocID($"DisciplineSelect_{name}Description"), TextStyle.Body)
            .Area.Fill(50, 40, 50, 180);
        return page;
    }
}
