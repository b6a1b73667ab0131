/*
 * Adds empty areas of a given size on which callers build tiles.
 */
namespace Korvu.Game.Screens.Decks;

static class GridCells
{
    public static SceneObject AddCell(this SceneObject grid, Vector2 size)
    {
        var cell = grid.AddArea("Tile");
        cell.SizeDelta = size;
        return cell.Object;
    }
}
