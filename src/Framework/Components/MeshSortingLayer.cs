using Korvu.Engine.Canvases;
using Korvu.Engine.Rendering;

namespace Korvu.Utilities;

/// <summary>
/// Sorts a mesh among the flat things, so that it can stand between two canvases.
/// Idle: canvases and cameras order what the game shows.
/// </summary>
public sealed class MeshSortingLayer : Component
{
    public string sortingLayer = "Default";
    public int sortingOrder;

    protected override void OnEnable()
    {
        if (Get<MeshRenderer>() is { } mesh)
            mesh.Order = SortingLayers.Order(sortingLayer, sortingOrder);
    }
}
