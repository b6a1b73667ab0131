using Korvu.Engine.Canvases;
using Korvu.Engine.Rendering;

namespace Korvu.Utilities;

/// <summary>
/// Sorts a mesh among canvases, so that it can be between two of them. Currently unused: the order follows from
/// canvases and cameras.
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
