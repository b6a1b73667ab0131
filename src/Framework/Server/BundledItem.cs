namespace Quorvell.Server;

/// <summary>The quantity of an item or a currency in a bundle.</summary>
public readonly record struct BundledItem(string Id, int Quantity);
