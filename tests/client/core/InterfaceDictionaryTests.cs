using Client.Core;

namespace Tests.Client.Core;

public sealed class InterfaceDictionaryTests
{
    private readonly InterfaceDictionary<object> _dictionary = new();

    private interface IFirst;

    private interface ISecond;

    [Fact]
    public void Objects_keep_their_place_when_they_serve_twice_or_are_replaced()
    {
        var both = new Both();
        _dictionary.Add<IFirst>(both);
        _dictionary.Add<ISecond>(both);
        Assert.Equal([both, both], _dictionary.Values);
        Assert.Equal([both], _dictionary.Distinct);

        var other = new Both();
        _dictionary.Replace<IFirst>(other);
        Assert.Equal([other, both], _dictionary.Values);
        Assert.Same(other, _dictionary.Get<IFirst>());
        Assert.Same(both, _dictionary.Get<ISecond>());
    }

    [Fact]
    public void Misuse_is_told_by_name()
    {
        _dictionary.Add<IFirst>(new Both());

        Assert.Equal("Key is not an interface", Assert.ThrowsAny<Exception>(() => _dictionary.Get<Both>()).Message);
        Assert.Equal("Key already exists in dictionary", Assert.ThrowsAny<Exception>(() => _dictionary.Add<IFirst>(new Both())).Message);
        Assert.Equal("key in strict dictionary does not exist", Assert.ThrowsAny<Exception>(() => _dictionary.Get<ISecond>()).Message);
        Assert.Equal(
            "Key does not exists in dictionary",
            Assert.ThrowsAny<Exception>(() => _dictionary.Replace<ISecond>(new Both())).Message);
    }

    private sealed class Both : IFirst, ISecond;
}
