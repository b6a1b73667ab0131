namespace Korvu.Engine.Canvases;

/// <summary>The names of the layers for sorting canvases and flat objects, from back to front.</summary>
public static class SortingLayers
{
    const int OrdersPerLayer = 1 << 16;

    /// <summary>Must be set before the first canvas is created. Unknown names count as the first layer.</summary>
    public static IReadOnlyList<string> Names { get; set; } = ["Default"];

    /// <summary>Combines a layer and an order within it in one number.</summary>
    public static int Order(string layer, int order)
    {
        for (var i = 0; i < Names.Count; i++)
            if (Names[i] == layer)
                return i * OrdersPerLayer + order;
        return order;
    }
}
