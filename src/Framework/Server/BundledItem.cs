namespace Quorvell.Server;

/// <summary>An item or a currency in a bundle.</summary>
public readonly record struct BundledItem(string Id, int Quantity);
