namespace Engine.Bots.Parser;

/// <summary>Puts the children of referenced trees in place of the references, so that each tree stands by itself.</summary>
public static class BTreeDataMerger
{
    public static Dictionary<string, BTreeCompositeData> ConstructTreesData(Dictionary<string, BTreeCompositeData> trees)
    {
        var constructed = new Dictionary<string, BTreeCompositeData>();
        foreach (var (name, tree) in trees)
        {
            constructed[name] = ConstructTreeData(tree, trees, constructed, [name]);
        }

        return constructed;
    }

    /// <param name="tree">The composite to merge.</param>
    /// <param name="allTrees">All trees as they are defined.</param>
    /// <param name="constructed">Those that are merged already.</param>
    /// <param name="path">The trees that this one is being merged into.</param>
    private static BTreeCompositeData ConstructTreeData(
        BTreeCompositeData tree,
        Dictionary<string, BTreeCompositeData> allTrees,
        Dictionary<string, BTreeCompositeData> constructed,
        List<string> path)
    {
        var children = new List<BTreeNodeData>();
        foreach (var child in tree.Children)
        {
            switch (child)
            {
                case BTreeSubTreeData reference:
                    children.AddRange(Find(reference.TreeName).Children);
                    break;
                case BTreeCompositeData composite:
                    children.Add(ConstructTreeData(composite, allTrees, constructed, path));
                    break;
                default:
                    children.Add(child);
                    break;
            }
        }

        return new BTreeCompositeData(tree.Type, children, tree.Conditions, tree.Contexts, tree.Invokers, tree.Weight);

        BTreeCompositeData Find(string name)
        {
            if (constructed.TryGetValue(name, out var merged))
            {
                return merged;
            }

            if (!allTrees.TryGetValue(name, out var definition))
            {
                throw new KeyNotFoundException($"SubTree '{name}' not found in trees dictionary.");
            }

            if (path.Contains(name))
            {
                throw new InvalidOperationException($"Trees refer to each other in a circle: {string.Join(" > ", path)} > {name}");
            }

            return constructed[name] = ConstructTreeData(definition, allTrees, constructed, [.. path, name]);
        }
    }
}
