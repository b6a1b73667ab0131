namespace Korvu.Engine.Canvases;

/// <summary>The names of the layers in which flat things cover each other, from the back to the front.</summary>
public static class SortingLayers
{
    const int Orders = 1 << 16;

    /// <summary>
    /// The game may replace them before it makes its first canvas. An unknown name counts as the first.
    /// </summary>
    public static IReadOnlyList<string> Names { get; set; } = ["Default"];

    /// <summary>One number that sorts by layer first and by order within it.</summary>
    public static int Order(string layer, int order)
    {
        for (var i = 0; i < Names.Count; i++)
            if (Names[i] == layer)
                return i * Orders + order;
        return order;
    }
}
