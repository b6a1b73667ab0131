/*
 * Computes the renderer's order from the layer and the order within it on enabling, so later
 * changes to the fields wait for the next enabling.
 */
using Korvu.Engine.Canvases;
using Korvu.Engine.Rendering;

namespace Korvu.Utilities;

/// <summary>Draws a mesh between canvases. Currently unused.</summary>
public sealed class MeshSortingLayer : Component
{
    public string sortingLayer = "Default";
    public int sortingOrder;

    protected override void OnEnable()
    {
        if (Get<MeshRenderer>() is { } meshRenderer)
            meshRenderer.Order = SortingLayers.GetOrderAcrossLayers(sortingLayer, sortingOrder);
    }
}
