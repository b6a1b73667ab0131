namespace Quorvell.Server;

/// <summary>So many of an item, or of a currency, inside a bundle.</summary>
public readonly record struct BundledItem(string Id, int Quantity);
