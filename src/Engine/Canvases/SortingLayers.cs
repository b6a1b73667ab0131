namespace Korvu.Engine.Canvases;

/// <summary>Layers determine which canvases are drawn in front of others.</summary>
public static class SortingLayers
{
    const int OrdersPerLayer = 1 << 16;

    /// <summary>All layers from back to front. Must be set before the first canvas is created.</summary>
    public static IReadOnlyList<string> Names { get; set; } = ["Default"];

    /// <summary>
    /// Combines a layer and an order within this layer in one number. An unknown name counts as the first layer.
    /// </summary>
    public static int GetOrder(string layer, int orderInLayer)
    {
        for (var i = 0; i < Names.Count; i++)
            if (Names[i] == layer)
                return i * OrdersPerLayer + orderInLayer;
        return orderInLayer;
    }
}
