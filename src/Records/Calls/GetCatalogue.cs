namespace Korvu.Records.Calls;

/// <summary>Asks for the items of a catalogue, such as "Shop".</summary>
public sealed record GetCatalogue(string CatalogueVersion) : ICall<List<CatalogueItem>>;
