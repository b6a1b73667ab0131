namespace Korvu.Records.Calls;

/// <param name="CatalogueVersion">The name of the catalogue, such as "Shop".</param>
public sealed record GetCatalogue(string CatalogueVersion) : ICall<List<CatalogueItem>>;
