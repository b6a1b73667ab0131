using Korvu.Engine.Canvases;
using Korvu.Engine.Rendering;

namespace Korvu.Utilities;

/// <summary>Determines in front of which canvases a mesh is drawn. Currently unused.</summary>
public sealed class MeshSortingLayer : Component
{
    public string sortingLayer = "Default";
    public int sortingOrder;

    protected override void OnEnable()
    {
        if (Get<MeshRenderer>() is { } mesh)
            mesh.Order = SortingLayers.GetOrder(sortingLayer, sortingOrder);
    }
}
