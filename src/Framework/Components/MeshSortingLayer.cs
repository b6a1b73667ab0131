using Korvu.Engine.Canvases;
using Korvu.Engine.Rendering;

namespace Korvu.Utilities;

/// <summary>
/// Gives a mesh a sorting order, so that it can be drawn between two canvases. Currently unused: no mesh is between
/// canvases.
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
