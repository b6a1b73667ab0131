/*
 * Takes no parameters and is answered with an Inventory of items and currencies.
 */
namespace Korvu.Records.Calls;

public sealed record GetInventory : ICall<Inventory>;
