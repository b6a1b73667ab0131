/*
 * Merges a layer's index in Names and an order inside the layer into one sortable number.
 */
namespace Korvu.Engine.Canvases;

public static class SortingLayers
{
    const int OrdersPerLayer = 1 << 16;

    /// <summary>From back to front.</summary>
    public static IReadOnlyList<string> Names { get; set; } = ["Default"];

    /// <summary>
    /// Index 2 and order 5 give 2 * 65536 + 5 = 131077. Orders from -32768 to 32767 keep the layers
    /// apart. An unknown name counts as index 0.
    /// </summary>
    public static int GetOrderAcrossLayers(string layerName, int orderInLayer)
    {
        for (var i = 0; i < Names.Count; i++)
            if (Names[i] == layerName)
                return i * OrdersPerLayer + orderInLayer;
        return orderInLayer;
    }
}
